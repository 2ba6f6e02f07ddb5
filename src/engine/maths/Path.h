#pragma once
#include "engine/pch.h"

namespace engine {

/// A way through points, measured by its length.
class Path {
 public:
  enum class Kind { Linear, Curved };

  /// A curved path is walked in `resolution` straight steps between two points.
  explicit Path(const std::vector<glm::vec3>& points, Kind kind = Kind::Linear, int resolution = 10);

  /// Where one is after this part of the way, 0 to 1.
  glm::vec3 At(float part) const;
  float Length() const { return _steps.empty() ? 0 : _steps.back().distance; }

 private:
  struct Step {
    glm::vec3 point;
    float distance;  // from the start
  };
  std::vector<Step> _steps;
};

}  // namespace engine
