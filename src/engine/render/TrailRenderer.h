#pragma once
#include "engine/maths/Curve.h"
#include "engine/render/Renderer.h"

namespace engine {

/// A ribbon in the air behind a moving object: a thrown axe, a dash.
class TrailRenderer : public Renderer {
  FIELDS(TrailRenderer, Renderer, _seconds, _width, _widths, _colors, _step, _isUnscaled, _isEmitting)
 public:
  static constexpr int kOrder = 1000;  // after whatever moves its object

  /// For how long each point stays.
  float Seconds() const { return _seconds; }
  void SetSeconds(float seconds) { _seconds = seconds; }
  float Width() const { return _width; }
  /// From the object to the end.
  const Gradient& Colors() const { return _colors; }
  void SetColors(Gradient colors) { _colors = std::move(colors); }
  /// While off, no points are added and the rest fades away.
  void SetEmitting(bool emitting) { _isEmitting = emitting; }
  void Clear() { _points.clear(); }
  size_t PointCount() const { return _points.size(); }

  void OnEnabled() override;
  void OnLateFrame() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  struct Point {
    glm::vec3 place{0};
    double time = 0;
  };
  double Now() const;

  float _seconds = 0.35f;
  float _width = 0.2f;
  Curve _widths = Curve::Line(0, 1, 1, 0);  // times the width, from the object to the end
  Gradient _colors;
  float _step = 0.05f;  // least distance between two points
  bool _isUnscaled = false;
  bool _isEmitting = true;

  std::vector<Point> _points;  // the newest last
};

}  // namespace engine
