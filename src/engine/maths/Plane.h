#pragma once
#include "engine/pch.h"

namespace engine {

/// An endless flat face; its normal points to what is before it.
struct Plane {
  glm::vec3 normal{0, 1, 0};
  float distance = 0;  // of the plane from the origin, along the normal

  static Plane Through(const glm::vec3& point, const glm::vec3& normal) {
    const glm::vec3 unit = glm::normalize(normal);
    return {unit, glm::dot(unit, point)};
  }
  Plane Turned() const { return {-normal, -distance}; }
  /// How far the point lies before it; negative behind it.
  float Side(const glm::vec3& point) const { return glm::dot(normal, point) - distance; }
  /// The same plane, as whoever has this matrix to the world sees it.
  Plane In(const glm::mat4& toWorld) const {
    const glm::vec3 point = glm::vec3(glm::inverse(toWorld) * glm::vec4(normal * distance, 1));
    return Through(point, glm::transpose(glm::mat3(toWorld)) * normal);
  }
};

}  // namespace engine
