#pragma once
#include "engine/maths/Rect.h"

namespace engine {

/// Takes points of one plane to another: turned, stretched and moved.
struct Placement {
  glm::vec2 right{1, 0};  // where the axes go
  glm::vec2 up{0, 1};
  glm::vec2 origin{0};

  Placement() = default;
  /// What is left of a matrix when depth does not count.
  explicit Placement(const glm::mat4& matrix) : right(matrix[0]), up(matrix[1]), origin(matrix[3]) {}

  glm::vec2 operator()(const glm::vec2& point) const { return origin + right * point.x + up * point.y; }
  /// The way back; nothing when the plane is seen from its edge.
  std::optional<glm::vec2> Back(const glm::vec2& point) const {
    const float area = right.x * up.y - right.y * up.x;
    if (std::abs(area) < 1e-12f) return {};
    const glm::vec2 from = point - origin;
    return glm::vec2(from.x * up.y - from.y * up.x, right.x * from.y - right.y * from.x) / area;
  }
  /// The least upright rectangle around a placed one.
  Rect Around(const Rect& rect) const {
    const glm::vec2 center = (*this)(rect.Center());
    const glm::vec2 reach = (glm::abs(right) * rect.width + glm::abs(up) * rect.height) / 2.f;
    return Rect::Between(center - reach, center + reach);
  }
  bool operator==(const Placement&) const = default;
};

}  // namespace engine
