/*
 * Turns points into a chain of straight steps, each with its distance from the start, and finds
 * places on it by length. Equal parts of the way therefore cover equal lengths of the chain,
 * however unevenly the points lie.
 */
#include "engine/maths/Path.h"

#include <glm/gtx/spline.hpp>

namespace engine {

Path::Path(const std::vector<glm::vec3>& points, Kind kind, int resolution) {
  const auto add = [&](const glm::vec3& point) {
    _steps.push_back({point, _steps.empty() ? 0 : Length() + glm::distance(_steps.back().point, point)});
  };
  if (kind == Kind::Linear || points.size() < 3) {
    for (const glm::vec3& point : points) add(point);
    return;
  }
  const auto at = [&](size_t i, int offset) {
    // The ends have no outer neighbour, so the first or last point stands in for it.
    return points[size_t(std::clamp(int(i) + offset, 0, int(points.size()) - 1))];
  };
  add(points.front());
  for (size_t i = 0; i + 1 < points.size(); ++i)
    for (int step = 1; step <= std::max(resolution, 1); ++step)
      add(glm::catmullRom(at(i, -1), at(i, 0), at(i, 1), at(i, 2), float(step) / float(std::max(resolution, 1))));
}

glm::vec3 Path::At(float part) const {
  if (_steps.empty()) return glm::vec3(0);
  const float distance = std::clamp(part, 0.f, 1.f) * Length();
  // Finds the first step at or beyond the distance; the one before it is strictly nearer, so the
  // division below does not meet zero.
  const auto to = std::lower_bound(_steps.begin(), _steps.end(), distance,
                                   [](const Step& step, float wanted) { return step.distance < wanted; });
  if (to == _steps.begin()) return to->point;
  if (to == _steps.end()) return _steps.back().point;
  const Step& from = *(to - 1);
  return glm::mix(from.point, to->point, (distance - from.distance) / (to->distance - from.distance));
}

}  // namespace engine
