#pragma once
#include "engine/maths/Random.h"
#include "engine/physics/Body.h"

namespace game {

/// Pushes and turns a piece, each component by chance up to this force.
inline void ThrowPiece(Body& piece, float force) {
  const auto any = [force] {
    return glm::vec3(Random::Range(-force, force), Random::Range(-force, force), Random::Range(-force, force));
  };
  piece.AddForce(any());
  piece.AddTorque(any());
}

}  // namespace game
