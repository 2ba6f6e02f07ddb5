#include "core/scene/components/PhysicsParts.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER(RigidbodyClamper)
REGISTER(DynamicTrigger)
REGISTER(RagdollSkeletonConverter)

namespace {

glm::vec3 Clamped(const glm::vec3& vector, float length) {
  return glm::dot(vector, vector) > length * length ? glm::normalize(vector) * length : vector;
}

}  // namespace

void RigidbodyClamper::SetClampValue(float value, ClampType type) {
  for (ClampInfo& info : _clampInfos)
    if (info.Type == type) info.MaxValue = value;
}

void RigidbodyClamper::OnCreated() {
  if (!_rigidbody) _rigidbody = Owner().Get<Body>();
  const auto info = std::find_if(_clampInfos.begin(), _clampInfos.end(),
                                 [](const ClampInfo& one) { return one.Type == ClampType::AngularVelocity; });
  if (_rigidbody && info != _clampInfos.end()) _rigidbody->SetMaximumAngularSpeed(info->MaxValue);
}

void RigidbodyClamper::OnPhysicsStep() {
  if (!_rigidbody) return SetEnabled(false);
  for (const ClampInfo& info : _clampInfos) {
    if (info.Type == ClampType::Velocity) _rigidbody->SetVelocity(Clamped(_rigidbody->Velocity(), info.MaxValue));
    if (info.Type == ClampType::AngularVelocity)
      _rigidbody->SetAngularVelocity(Clamped(_rigidbody->AngularVelocity(), info.MaxValue));
  }
}

void DynamicTrigger::OnCreated() {
  if (!_collider) _collider = Owner().Get<Collider>();
}

void DynamicTrigger::OnTriggerEnter(Collider& other) {
  auto* listener = other.Owner().Get<IDynamicTriggerListener>();
  if (!listener) return;
  _intersectingListeners.emplace_back(listener);
  if (_isTracking) listener->OnDynamicTriggerEnter(*_collider);
}

void DynamicTrigger::OnTriggerExit(Collider& other) {
  auto* listener = other.Owner().Get<IDynamicTriggerListener>();
  const auto entry = std::find(_intersectingListeners.begin(), _intersectingListeners.end(), listener);
  if (!listener || entry == _intersectingListeners.end()) return;
  _intersectingListeners.erase(entry);
  if (_isTracking) listener->OnDynamicTriggerExit(*_collider);
}

void DynamicTrigger::ResumeTracking() {
  if (!std::exchange(_isTracking, true)) Tell(&IDynamicTriggerListener::OnDynamicTriggerEnter);
}
void DynamicTrigger::StopTracking() {
  if (std::exchange(_isTracking, false)) Tell(&IDynamicTriggerListener::OnDynamicTriggerExit);
}

void DynamicTrigger::Tell(void (IDynamicTriggerListener::*what)(Collider&)) {
  std::erase_if(_intersectingListeners, [](const auto& listener) { return !listener; });
  for (const auto& listener : std::vector(_intersectingListeners))
    if (listener && _collider) (listener.Get()->*what)(*_collider);
}

void DynamicTrigger::SetActivity(bool isActive) {
  if (_collider) _collider->SetEnabled(isActive);
  SetEnabled(isActive);
}

void DynamicTrigger::DestroySelfAndCollider() {
  if (_collider) Destroy(*_collider);
  Destroy(*this);
}

bool RagdollSkeletonConverter::IsMatching(const std::string& from, const std::string& to) const {
  if (_checkType == CheckType::ContainsInTo) return to.find(from) != std::string::npos;
  if (_checkType == CheckType::ContainsInFrom) return from.find(to) != std::string::npos;
  return from == to;
}

void RagdollSkeletonConverter::ChangeRig() {
  const std::vector<Transform*> targets = _toRagdollRoot->Owner().GetAllInTree<Transform>();
  for (const Transform* from : _fromRagdollRoot->Owner().GetAllInTree<Transform>()) {
    const auto to = std::find_if(targets.begin(), targets.end(), [&](const Transform* one) {
      return IsMatching(from->Owner().Name(), one->Owner().Name());
    });
    if (to == targets.end()) continue;
    (*to)->SetLocalPosition(from->LocalPosition());
    (*to)->SetLocalRotation(from->LocalRotation());
    (*to)->SetLocalScale(from->LocalScale());
    if (_shouldRename) (*to)->Owner().SetName(from->Owner().Name());
  }
}

void RagdollSkeletonConverter::FixScale() {
  const float scale = _toRagdollRoot->LocalScale().x;
  _toRagdollRoot->SetLocalScale(glm::vec3(1));
  for (Transform* one : _toRagdollRoot->Owner().GetAllInTree<Transform>())
    one->SetLocalPosition(one->LocalPosition() * scale);
}

}  // namespace game
