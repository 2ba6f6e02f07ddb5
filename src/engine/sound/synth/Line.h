#pragma once

namespace engine {

/// A value that moves through time. In assets "880 440@0.05 220@0.3": 880 at first, 440 after 0.05 s, 220 from 0.3 s
/// on. Between two points it moves by equal ratios, as the ear hears pitch and loudness; less than a thousandth counts
/// as a thousandth there.
class Line {
 public:
  Line(float constant = 0) : _points{{0, constant}} {}

  float At(float time) const;
  /// The time of the last point.
  float End() const { return _points.back().time; }

  static bool Parse(std::string_view text, Line& line);
  std::string ToText() const;

 private:
  struct Point {
    float time, value;
  };
  std::vector<Point> _points;
};

}  // namespace engine
