#include "engine/loop/Time.h"
#include "engine/physics/World.h"

namespace engine {

void PhysicsWorld::ShowBetweenSteps() {
  Refresh();
  // Chosen before any is written: a parent takes along those below it.
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    const btTransform& pose = state.solid.object.getWorldTransform();
    state.isShown = !state.solid.isHeld && state.solid.isInWorld && state.version == body->GetTransform().Version() &&
                    ((state.above && state.above->_state->isShown) || !(pose == state.solid.from));
  }
  const float part = glm::clamp(float((Time::Scaled() - Time::PhysicsTime()) / double(Time::PhysicsStep())), 0.f, 1.f);
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    if (!state.isShown) continue;
    Transform& transform = body->GetTransform();
    state.truePosition = transform.LocalPosition();
    state.trueRotation = transform.LocalRotation();
    state.solid.to = state.solid.object.getWorldTransform();
    const btTransform between = state.solid.Between(part);
    transform.SetPose(FromBullet(between.getOrigin() - between.getBasis() * state.center),
                      FromBullet(between.getRotation()));
    state.shownPosition = transform.LocalPosition();
    state.shownRotation = transform.LocalRotation();
  }
  for (Body* body : bodies) body->_state->shownVersion = body->GetTransform().Version();
  _isShownBetween = true;
}

void PhysicsWorld::ShowTruth() {
  _isShownBetween = false;
  // Meanwhile the game may have put some elsewhere, by themselves or with a parent. There they stay.
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    state.isInStep = state.isShown && state.shownVersion == body->GetTransform().Version();
  }
  for (Body* body : bodies) {
    Body::State& state = *body->_state;
    if (!std::exchange(state.isShown, false)) continue;
    Transform& transform = body->GetTransform();
    if (transform.LocalPosition() == state.shownPosition) transform.SetLocalPosition(state.truePosition);
    if (transform.LocalRotation() == state.shownRotation) transform.SetLocalRotation(state.trueRotation);
  }
  for (Body* body : bodies)
    if (body->_state->isInStep) body->_state->version = body->GetTransform().Version();
}

}  // namespace engine
