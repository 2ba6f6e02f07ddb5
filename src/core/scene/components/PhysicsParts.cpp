/*
 * Holds a body under its speed limits, tracks who is inside a trigger, and carries poses from one
 * skeleton to another by name. The trigger's list outlives a pause: stopping tells the listeners
 * that they left but keeps their entries, and resuming tells them that they came again. Entries
 * held while the collider was off are marked, since the physics reports them a second time.
 */
#include "core/scene/components/PhysicsParts.h"

#include "engine/objects/Method.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace game {

REGISTER(RigidbodyClamper)
REGISTER(DynamicTrigger)
REGISTER(RagdollSkeletonConverter)
METHOD(RagdollSkeletonConverter, ChangeRig)
METHOD(RagdollSkeletonConverter, FixScale)

void RigidbodyClamper::SetClampValue(float value, ClampType type) {
  for (ClampInfo& info : _clampInfos)
    if (info.Type == type) info.MaxValue = value;
}

void RigidbodyClamper::OnCreated() {
  BindOwn(_rigidbody);
  const auto info = std::find_if(_clampInfos.begin(), _clampInfos.end(),
                                 [](const ClampInfo& one) { return one.Type == ClampType::AngularVelocity; });
  if (_rigidbody && info != _clampInfos.end()) _rigidbody->SetMaximumAngularSpeed(info->MaxValue);
}

void RigidbodyClamper::OnPhysicsStep() {
  if (!_rigidbody) return SetEnabled(false);
  for (const ClampInfo& info : _clampInfos) {
    if (info.Type == ClampType::Velocity) Clamp(info.MaxValue, &Body::Velocity, &Body::SetVelocity);
    if (info.Type == ClampType::AngularVelocity)
      Clamp(info.MaxValue, &Body::AngularVelocity, &Body::SetAngularVelocity);
  }
}

// A speed that is written wakes the body, so only what is too fast is.
void RigidbodyClamper::Clamp(float most, glm::vec3 (Body::*get)() const, void (Body::*set)(const glm::vec3&)) {
  const glm::vec3 speed = (_rigidbody.Get()->*get)();
  // Squares are compared, and a zero speed never reaches normalize. With a limit of 5, (6, 0, 8)
  // has 100 against 25 and becomes (3, 0, 4).
  if (glm::dot(speed, speed) > most * most) (_rigidbody.Get()->*set)(glm::normalize(speed) * most);
}

void DynamicTrigger::OnCreated() { BindOwn(_collider); }

void DynamicTrigger::OnTriggerEnter(Collider& other) {
  auto* listener = other.Owner().Get<IDynamicTriggerListener>();
  if (!listener) return;
  const auto known = FindEntry(other);
  if (known != _intersectingListeners.end()) {
    // A marked entry was kept while the collider was off, so this repeat just clears the mark and
    // tells nobody.
    if (std::exchange(known->touchesAnew, false)) return;
    // It was switched off in here, and so never left.
    _intersectingListeners.erase(known);
  }
  // Recorded even while tracking is paused, so that ResumeTracking can tell it.
  _intersectingListeners.push_back({listener, &other});
  if (_isTracking) listener->OnDynamicTriggerEnter(*_collider);
}

void DynamicTrigger::OnTriggerExit(Collider& other) {
  const auto entry = FindEntry(other);
  if (entry == _intersectingListeners.end()) return;
  // Copied because erasing ends the iterator; erased before the call so that a listener that stops
  // tracking gets no second exit.
  const Ref<IDynamicTriggerListener> listener = entry->listener;
  _intersectingListeners.erase(entry);
  if (_isTracking && listener) listener->OnDynamicTriggerExit(*_collider);
}

std::vector<DynamicTrigger::Entry>::iterator DynamicTrigger::FindEntry(const Collider& collider) {
  return std::find_if(_intersectingListeners.begin(), _intersectingListeners.end(),
                      [&](const Entry& entry) { return entry.collider.Get() == &collider; });
}

void DynamicTrigger::ResumeTracking() {
  if (std::exchange(_isTracking, true)) return;
  // Nobody told of those who left while the collider was off.
  std::erase_if(_intersectingListeners, [this](const Entry& entry) {
    // Unmarked entries stay untested; marked ones must still overlap by their bounding boxes.
    return entry.touchesAnew &&
           (!entry.collider || !_collider || !entry.collider->WorldBounds().Overlaps(_collider->WorldBounds()));
  });
  Tell(&IDynamicTriggerListener::OnDynamicTriggerEnter);
}

void DynamicTrigger::StopTracking() {
  if (!std::exchange(_isTracking, false)) return;
  Tell(&IDynamicTriggerListener::OnDynamicTriggerExit);
  // With the collider still on, the physics has no reason to report them again, so they stay
  // unmarked.
  if (!_collider || !_collider->IsEnabled() || !_collider->Owner().IsActive())
    for (Entry& entry : _intersectingListeners) entry.touchesAnew = true;
}

void DynamicTrigger::Tell(void (IDynamicTriggerListener::*what)(Collider&)) {
  std::erase_if(_intersectingListeners, [](const Entry& entry) { return !entry.listener; });
  // Goes over a copy, as a listener may change the list during its call. The references are tested
  // again because it may also destroy things.
  for (const Entry& entry : std::vector(_intersectingListeners))
    if (entry.listener && _collider) (entry.listener.Get()->*what)(*_collider);
}

void DynamicTrigger::SetActivity(bool isActive) {
  // The collider goes first: StopTracking has to find it off to mark the entries.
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
  // The first match wins, and a target matched twice keeps the later pose. Names are read at each
  // comparison, so a rename counts for the sources after it.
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
  // Only x is read, so the scale is taken as uniform: at 2, a bone at 0.3 moves to 0.6 under a
  // root of scale 1.
  const float scale = _toRagdollRoot->LocalScale().x;
  _toRagdollRoot->SetLocalScale(glm::vec3(1));
  for (Transform* one : _toRagdollRoot->Owner().GetAllInTree<Transform>())
    one->SetLocalPosition(one->LocalPosition() * scale);
}

}  // namespace game
