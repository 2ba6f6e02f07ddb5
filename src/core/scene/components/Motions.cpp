/*
 * Moves and turns objects frame by frame. The attached and the rotating component listen to a
 * chosen loop update while they are enabled; the other two use their own frame calls. The
 * interpolator keeps poses beside its targets, matched by index, and holds the targets back to
 * them.
 */
#include "core/scene/components/Motions.h"
#include "core/loop/MainGameBehaviour.h"

namespace game {

REGISTER(AttachedObject)
REGISTER(RotatableObject)
REGISTER(AutoRotationComponent)
REGISTER(TransformInterpolator)

void AttachedObject::OnEnabled() {
  SetTarget(_target);
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &AttachedObject::Refresh));
}
void AttachedObject::OnDisabled() { _heard.End(); }
void AttachedObject::Refresh() {
  if (!_currentTarget) return;
  if (_shouldAttachPosition) GetTransform().SetPosition(_currentTarget->Position());
  if (_shouldAttachRotation) GetTransform().SetRotation(_currentTarget->Rotation());
}

void RotatableObject::OnEnabled() {
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &RotatableObject::Refresh));
}
void RotatableObject::OnDisabled() { _heard.End(); }
void RotatableObject::Rotate(float deltaTime) {
  if (_spaceType != SpaceType::None) GetTransform().Turn(_rotateVector * deltaTime, _spaceType == SpaceType::World);
}

void AutoRotationComponent::Simulate(float time) {
  // A zero axis has no direction, and normalising it would spoil the rotation with NaN.
  if (_axis == glm::vec3(0) || _rotateSpace == SpaceType::None) return;
  // Multiplied from the left it turns about the world's axis, from the right about the object's
  // own.
  const glm::quat turn = glm::angleAxis(glm::radians(_speed * time), glm::normalize(_axis));
  const glm::quat rotation = Root().Rotation();
  // Small errors would add up over the hours.
  Root().SetRotation(glm::normalize(_rotateSpace == SpaceType::World ? turn * rotation : rotation * turn));
}

// Call it before the jump: Fill records the poses from which the softening starts.
void TransformInterpolator::Interpolate(float minTime) {
  _time = minTime;
  SetEnabled(true);
  Fill();
}

void TransformInterpolator::Fill() {
  _poses.clear();
  // A missing target still gets a pose, which keeps both lists in step.
  for (const auto& target : _targetTransforms)
    _poses.push_back(target ? Pose{target->LocalPosition(), target->LocalRotation()} : Pose{});
}

void TransformInterpolator::Refresh() {
  _targetTransforms = {&GetTransform()};
  if (!_shouldInterpolateChildTransforms) return;
  _targetTransforms.clear();
  for (Transform* one : Owner().GetAllInTree<Transform>()) _targetTransforms.emplace_back(one);
}

void TransformInterpolator::OnLateFrame() {
  _time -= Time::Delta();
  // Refresh can change the targets without a new Fill, so the lengths may differ.
  for (size_t i = 0; i < std::min(_poses.size(), _targetTransforms.size()); ++i) {
    if (!_targetTransforms[i]) continue;
    Transform& target = *_targetTransforms[i];
    Pose& pose = _poses[i];
    // With a factor of 0.25 and a target set to 8 anew each frame, a pose at 0 goes to 2, then
    // 3.5.
    pose.position = glm::mix(pose.position, target.LocalPosition(), std::clamp(_interpolatePositionFactor, 0.f, 1.f));
    pose.rotation = glm::slerp(pose.rotation, target.LocalRotation(), std::clamp(_interpolateRotationFactor, 0.f, 1.f));
    target.SetLocalPosition(pose.position);
    target.SetLocalRotation(pose.rotation);
  }
  // Checked after the step, so the frame in which the time runs out is still softened.
  if (_time < 0) Disable();
}

}  // namespace game
