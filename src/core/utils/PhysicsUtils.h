#pragma once
#include "core/Engine.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace game {

/// How finely the physics works. A figure below 0 means: as it is now.
struct PhysicsSetupInfo {
  VALUE(PhysicsSetupInfo, FixedTimeStep, DefaultSolverIterations, DefaultSolverVelocityIterations)
  float FixedTimeStep = -1;
  int DefaultSolverIterations = -1;
  int DefaultSolverVelocityIterations = -1;

  static constexpr PhysicsSetupInfo Optimized() { return {0.05f, 2, 1}; }
  static constexpr PhysicsSetupInfo Default() { return {0.02f, 6, 1}; }
};

struct PhysicsUtils {
  /// Also writes into the record what it left open.
  static void Apply(PhysicsSetupInfo& info);
  /// An inactive body stands still and touches nothing.
  static void SwitchCollisionActivity(Body& rigidbody, bool isActive, Collider& collider);
};

}  // namespace game
