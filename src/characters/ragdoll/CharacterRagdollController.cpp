#include "characters/ragdoll/CharacterRagdollController.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/weapons/MeshKnife.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/objects/TriggerBase.h"

namespace game {

REGISTER(CharacterRagdollController)

void CharacterRagdollController::Initialize(Character& character) {
  _character = &character;
  _heard.Hear(character.OnKilled, this, &CharacterRagdollController::OnKilled);
  BindOwn(_mainEntity);
  _ragdollEntities.clear();
  for (CollisionEntity* entity : Owner().GetAllInTree<CollisionEntity>(true)) {
    entity->Initialize(character);
    _heard.Hear(entity->OnDamagedEvent, this, &CharacterRagdollController::OnPartDamaged);
    _heard.Hear(entity->TriggerEnterEvent, this, &CharacterRagdollController::OnPartTriggered);
    if (entity != _mainEntity) _ragdollEntities.emplace_back(entity);
  }
  for (const auto& entity : _ragdollEntities)
    for (const auto& other : _ragdollEntities)
      if (entity != other)
        for (Collider* collider : entity->Colliders())
          for (Collider* otherCollider : other->Colliders()) collider->Ignore(*otherCollider);
  for (Collider* collider : _excludeColliders) IgnoreCollision(*collider);
}

void CharacterRagdollController::Dispose() {
  if (!_character) return;
  _heard.End();
  SetEnabled(false);
  _mainEntity->Dispose();
  for (CollisionEntity* entity : _ragdollEntities)
    if (entity) entity->Dispose();
}

void CharacterRagdollController::IgnoreCollision(Collider& collider, bool isIgnore) {
  const auto ignore = [&](const CollisionEntity& entity) {
    for (Collider* own : entity.Colliders())
      if (own) own->Ignore(collider, isIgnore);
  };
  ignore(*_mainEntity);
  for (const CollisionEntity* entity : _ragdollEntities)
    if (entity) ignore(*entity);
}

void CharacterRagdollController::ApplyNewCharacterState(CharacterState state) {
  _mainEntity->ApplyNewState(state);
  const bool wasRagdoll = std::exchange(_isRagdoll, _mainEntity->Rigidbody().IsKinematic());
  if (wasRagdoll && !_isRagdoll) GetUp();
  _character->CharacterAnimator()->SwitchActivity(!_isRagdoll);
  for (CollisionEntity* entity : _ragdollEntities) entity->ApplyNewState(state);
}

void CharacterRagdollController::GetUp() {
  constexpr float kStands = 0.5f, kLeastSide = 0.5f;
  Transform& hips = _hipsEntitiy->GetTransform();
  const glm::vec3 head = hips.Up();
  if (std::abs(head.y) > kStands) return;
  const bool isOnBack = hips.Forward().y > 0;
  // He sits up from his back, or draws his knees below him: where his head lies decides to which side he then looks.
  Transform& main = _mainEntity->GetTransform();
  const glm::vec3 forward = main.Forward();
  const float side = (head.x > 0) == isOnBack ? -1.f : 1.f;
  const glm::vec3 place = hips.Position();
  const glm::quat turn = hips.Rotation();
  main.SetRotation(LookRotation({side * std::max(std::abs(forward.x), kLeastSide), 0, forward.z}));
  hips.SetPose(place, turn);
  _character->CharacterAnimator()->GetUp(isOnBack);
}

void CharacterRagdollController::StopAll() {
  _mainEntity->Rigidbody().Stop();
  for (CollisionEntity* entity : _ragdollEntities) entity->Rigidbody().Stop();
}

void CharacterRagdollController::SwitchCollision(bool isActive) {
  for (CollisionEntity* entity : _ragdollEntities) entity->SwitchColliders(isActive && _isRagdoll);
}

void CharacterRagdollController::SetHipsPosition(const glm::vec3& position) {
  _hipsEntitiy->SetPosition(position);
  RefreshMainEntityPosition();
}

void CharacterRagdollController::RefreshMainEntityPosition() {
  const glm::vec3 hips = _hipsEntitiy->GetTransform().Position();
  const glm::vec3 wanted(hips.x, hips.y, 0);
  // A pose that is written, even the same one, costs the body its contacts.
  if (glm::distance(wanted, _mainEntity->GetTransform().Position()) < 1e-4f) return;
  _mainEntity->SetPosition(wanted);
  _hipsEntitiy->SetPosition(hips);
}

void CharacterRagdollController::TurnUntilFree(const glm::vec3& point) {
  constexpr int kTurns = 8;
  constexpr float kRoom = 0.1f;
  // Where the parts would be, without moving them: the world looks at everything anew that has moved.
  const auto turned = [&](const CollisionEntity& part, int turns) {
    return glm::angleAxis(glm::radians(360.f / kTurns * float(turns)), glm::vec3(0, 0, 1)) *
           (part.GetTransform().Position() - point);
  };
  int best = 0;
  size_t least = SIZE_MAX;
  for (int turns = 0; turns < kTurns && least > 0; ++turns) {
    size_t blocked = 0;
    // The point itself may lie in a corner, where rays begin inside the wall and see nothing of it.
    if (!Physics::OverlapSphere(point + turned(*_hipsEntitiy, turns), kRoom, LayerNames::AllGround()).empty())
      blocked = _ragdollEntities.size();
    for (size_t i = 0; i < _ragdollEntities.size() && blocked < least; ++i) {
      const glm::vec3 way = turned(*_ragdollEntities[i], turns);
      const float length = glm::length(way);
      if (length > kRoom && Physics::Ray(point, way / length, length + kRoom, LayerNames::AllGround())) ++blocked;
    }
    if (blocked >= least) continue;
    least = blocked;
    best = turns;
  }
  if (best > 0) _hipsEntitiy->GetTransform().TurnAbout(point, {0, 0, 1}, 360.f / kTurns * float(best));
}

void CharacterRagdollController::OnPhysicsStep() {
  if (!_character) return;
  if (_isRagdoll) RefreshMainEntityPosition();
  constexpr float kFallSpeed = 2;  // no step down is as fast
  _character->CharacterAnimator()->SetIsFalling(!_isRagdoll && _mainEntity->Rigidbody().Velocity().y < -kFallSpeed);
  if (_idleForce != glm::vec3(0))
    (_isRagdoll ? _hipsEntitiy : _mainEntity)->Rigidbody().AddImpulse(_idleForce * Time::Scale());
}

// ---- Pushes

void CharacterRagdollController::AddForce(Body& rigidbody, const glm::vec3& force) {
  CharacterPushInfo info = _pushInfo;
  // Most blows come from above: the ground would swallow them.
  info.Force = glm::vec3(force.x, std::max(force.y, 0.f) + glm::length(force) * _lift, force.z);
  info.DamagedRigidbody = &rigidbody;
  Push(info);
}

void CharacterRagdollController::Push(const CharacterPushInfo& info) {
  _currentPushInfo = info;
  PushRoutine();
}

Task<> CharacterRagdollController::PushRoutine() {
  StopAll();
  co_await NextFrame();
  StopAll();
  // He rolls the way he is driven, as a wheel does.
  const glm::vec3 force = _currentPushInfo.Force, hips = _hipsEntitiy->GetTransform().Position();
  const glm::vec3 turn(0, 0, -std::copysign(glm::length(force) * _tumble, force.x));
  for (int left = _currentPushInfo.Iterations; left > 0; --left) {
    if (_currentPushInfo.DamagedRigidbody) _currentPushInfo.DamagedRigidbody->AddImpulse(force);
    for (CollisionEntity* entity : _ragdollEntities) {
      Body& body = entity->Rigidbody();
      const glm::vec3 way = entity->GetTransform().Position() - hips;
      body.AddImpulse((force * _carried + glm::cross(glm::radians(turn), way)) * body.Mass());
      body.SetAngularVelocity(turn);
    }
    co_await NextFrame();
  }
}

// ---- What happens to the parts

void CharacterRagdollController::OnPartDamaged(DamageInfo& info) {
  if (_character->CharacterState() == CharacterState::Damaged) return;
  const CharacterHealthComponent& health = *_character->HealthComponent();
  if (!_character->HealthComponent()->TryDamage(info)) return;
  if (!health.IsAlive() && info.Slicer && health.LocalSlicer()) info.Slicer->Slice(*health.LocalSlicer(), info);
}

void CharacterRagdollController::OnPartTriggered(Collider& collider) {
  if (collider.Owner().Layer() != LayerNames::Obstacles().Layer) return;
  if (auto* trigger = collider.Owner().Get<TriggerBase>()) trigger->CharacterTrigger(*_character);
}

void CharacterRagdollController::OnKilled(Character&) {
  for (Joint* joint : _startJoints)
    if (joint) DestroyNow(*joint);
}

}  // namespace game
