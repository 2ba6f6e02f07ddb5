#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// An upright rectangle in the plane, from its least corner; in assets [x, y, width, height].
struct Rect {
  VALUE(Rect, x, y, width, height)
  float x = 0, y = 0, width = 0, height = 0;

  static Rect Between(const glm::vec2& min, const glm::vec2& max) {
    return {min.x, min.y, max.x - min.x, max.y - min.y};
  }
  glm::vec2 Min() const { return {x, y}; }
  glm::vec2 Max() const { return {x + width, y + height}; }
  glm::vec2 Size() const { return {width, height}; }
  glm::vec2 Center() const { return Min() + Size() / 2.f; }

  /// Its least edges belong to it, the far ones to the next rectangle.
  bool Contains(const glm::vec2& point) const {
    return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
  }
  bool Overlaps(const Rect& other) const {
    return other.x < x + width && other.y < y + height && x < other.x + other.width && y < other.y + other.height;
  }
  bool operator==(const Rect&) const = default;
};

}  // namespace engine
