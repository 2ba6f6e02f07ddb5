/*
 * Passes solver and time step settings to the engine, and switches a body together with its
 * collider in or out of collisions.
 */
#include "core/utils/PhysicsUtils.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"

namespace game {

void PhysicsUtils::Apply(PhysicsSetupInfo& info) {
  // Open figures are filled from the engine before anything is set, so the record ends up holding
  // exactly what was applied.
  if (info.FixedTimeStep < 0) info.FixedTimeStep = Time::PhysicsStep();
  if (info.DefaultSolverIterations < 0) info.DefaultSolverIterations = Physics::Iterations();
  if (info.DefaultSolverVelocityIterations < 0) info.DefaultSolverVelocityIterations = Physics::VelocityIterations();
  Physics::SetIterations(info.DefaultSolverIterations, info.DefaultSolverVelocityIterations);
  Time::SetPhysicsStep(info.FixedTimeStep);
}

void PhysicsUtils::SwitchCollisionActivity(Body& rigidbody, bool isActive, Collider& collider) {
  rigidbody.SetKinematic(!isActive);
  collider.SetEnabled(isActive);
  rigidbody.SetDetectsCollisions(isActive);
}

}  // namespace game
