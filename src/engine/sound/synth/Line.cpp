#include "engine/sound/synth/Line.h"

#include <charconv>

namespace engine {

float Line::At(float time) const {
  const auto next =
      std::upper_bound(_points.begin(), _points.end(), time, [](float at, const Point& one) { return at < one.time; });
  if (next == _points.begin()) return next->value;
  const Point& before = *std::prev(next);
  if (next == _points.end()) return before.value;
  const float from = std::max(before.value, 0.001f), to = std::max(next->value, 0.001f);
  return from * std::pow(to / from, (time - before.time) / (next->time - before.time));
}

bool Line::Parse(std::string_view text, Line& line) {
  std::vector<Point> points;
  const char *at = text.data(), *const end = at + text.size();
  const auto number = [&](float& value) {
    const auto [rest, error] = std::from_chars(at, end, value);
    at = rest;
    return error == std::errc() && std::isfinite(value);
  };
  while (at != end) {
    if (*at == ' ') {
      ++at;
      continue;
    }
    Point point{0, 0};
    if (!number(point.value)) return false;
    if (at != end && *at == '@' && (++at, !number(point.time))) return false;
    if (at != end && *at != ' ') return false;
    if (points.empty() ? point.time != 0 : point.time <= points.back().time) return false;
    points.push_back(point);
  }
  if (points.empty()) return false;
  line._points = std::move(points);
  return true;
}

std::string Line::ToText() const {
  std::string text = fmt::format("{}", _points[0].value);
  for (size_t i = 1; i < _points.size(); ++i) text += fmt::format(" {}@{}", _points[i].value, _points[i].time);
  return text;
}

}  // namespace engine
