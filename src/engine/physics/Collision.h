#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

/// Two colliders have begun to touch, as one of them sees it. Good for the current call.
struct Collision {
  Collider& collider;   // the other one
  SceneObject& object;  // of the other body, or of the collider when it has none
  Body* body;           // the other one; none for a part of the level
  Collider& own;
  glm::vec3 point;
  glm::vec3 normal;            // away from the other one
  glm::vec3 velocity;          // of the own body, before the contact changed it
  glm::vec3 relativeVelocity;  // that, seen from the other body
};

}  // namespace engine
