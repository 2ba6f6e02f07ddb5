#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// A box along the axes in space.
struct Bounds {
  VALUE(Bounds, min, max)
  glm::vec3 min{0}, max{0};

  static Bounds Around(const glm::vec3& center, const glm::vec3& size) {
    return {center - size / 2.f, center + size / 2.f};
  }
  /// Holds nothing; takes the place of whatever is added first.
  static Bounds Nothing() { return {glm::vec3(INFINITY), glm::vec3(-INFINITY)}; }
  bool HoldsNothing() const { return min.x > max.x || min.y > max.y || min.z > max.z; }

  glm::vec3 Center() const { return (min + max) / 2.f; }
  glm::vec3 Size() const { return max - min; }

  void Add(const glm::vec3& point) {
    min = glm::min(min, point);
    max = glm::max(max, point);
  }
  void Add(const Bounds& other) {
    min = glm::min(min, other.min);
    max = glm::max(max, other.max);
  }
  /// The sides belong to the box.
  bool Contains(const glm::vec3& point) const {
    return glm::all(glm::greaterThanEqual(point, min)) && glm::all(glm::lessThanEqual(point, max));
  }
  /// The point itself when it is inside.
  glm::vec3 ClosestPoint(const glm::vec3& point) const { return glm::clamp(point, min, max); }
  bool Overlaps(const Bounds& other) const {
    return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::lessThanEqual(other.min, max));
  }
  /// The least box around this one after a turn, move or stretch.
  Bounds Transformed(const glm::mat4& matrix) const {
    const glm::vec3 center = matrix * glm::vec4(Center(), 1);
    const glm::vec3 half = Size() / 2.f;
    const glm::vec3 reach = glm::abs(glm::vec3(matrix[0])) * half.x + glm::abs(glm::vec3(matrix[1])) * half.y +
                            glm::abs(glm::vec3(matrix[2])) * half.z;
    return {center - reach, center + reach};
  }
  bool operator==(const Bounds&) const = default;
};

}  // namespace engine
