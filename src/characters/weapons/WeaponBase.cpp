#include "characters/weapons/WeaponBase.h"

#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "core/utils/VectorUtills.h"
#include "engine/physics/Collider.h"
#include "feedback/HapticManager.h"
#include "levels/damage/LayerNames.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(WeaponBase)

void WeaponBase::Initialize() {
  BindOwn(_rigidbody);
  _colliders.clear();
  for (Collider* collider : Owner().GetAllInTree<Collider>(true)) _colliders.emplace_back(collider);
}

void WeaponBase::InitializeIngame() {
  RememberRotation();
  if (_attachType != WeaponAttachType::Level) SwitchAttaching(true);
}

void WeaponBase::Attack(const WeaponInputInfo& info) {
  _damagedDamageables.clear();
  _attackInfo = info;
  AudioUtils::Play(_attackSound);
}

void WeaponBase::FinishAttack() {
  _isAttacking = false;
  if (_rigidbody->IsKinematic()) ResetRotation();  // what flies or lies about turns by itself
}

// ---- In the hand, and out of it

void WeaponBase::SwitchAttaching(bool isAttach) {
  _isAttached = isAttach;
  _rigidbody->SetFrozen(isAttach ? Freeze::All : Freeze::PositionZ);
  _rigidbody->SetKinematic(isAttach);
  if (isAttach || _attachType == WeaponAttachType::Level) return;
  Owner().SetLayerOfTree(LayerNames::Default().Layer);
  if (OwnerCharacter) _rigidbody->AddImpulse(OwnerCharacter->HealthComponent()->LastForce());
  if (!_hasDeattachBounds || _colliders.empty()) return;
  if (auto* box = dynamic_cast<BoxCollider*>(_colliders.front().Get())) {
    box->SetCenter(_deAttachColliderBounds.Center());
    box->SetSize(_deAttachColliderBounds.Size());
  } else if (auto* sphere = dynamic_cast<SphereCollider*>(_colliders.front().Get())) {
    sphere->SetCenter(_deAttachColliderBounds.Center());
    sphere->SetRadius(_deAttachColliderBounds.Size().x / 2);
  }
}

void WeaponBase::SwitchColliders(bool isActive) {
  _rigidbody->SetDetectsCollisions(isActive);
  for (Collider* collider : _colliders) collider->SetEnabled(isActive);
}

void WeaponBase::SwitchRigidbody(bool isActive) {
  SwitchColliders(isActive);
  _rigidbody->SetKinematic(!isActive);
}

void WeaponBase::IgnoreCollision(Collider& collider, bool isIgnore) {
  for (Collider* own : _colliders) own->Ignore(collider, isIgnore);
}

void WeaponBase::OnPhysicsStep() {
  if (!_shouldRotateByVelocity || !_rigidbody) return;
  const glm::vec3 velocity = _rigidbody->Velocity();
  if (glm::length(velocity) > _minVelocity) (_rotateRoot ? *_rotateRoot : GetTransform()).SetUp(velocity);
}

// ---- Hits

bool WeaponBase::CanDamageDamageable(const IDamageable& damageable) const {
  return std::none_of(_damagedDamageables.begin(), _damagedDamageables.end(),
                      [&](const auto& one) { return one && one->OwnerObject() == damageable.OwnerObject(); });
}

bool WeaponBase::CalculateDamage(DamageInfo& info) {
  auto* damageable = info.DamagedObject ? info.DamagedObject->Get<IDamageable>() : nullptr;
  if (!damageable) return false;
  LevelEntityId* id = damageable->Id();
  if (id && std::find(_excludeEntityIds.begin(), _excludeEntityIds.end(), id) != _excludeEntityIds.end()) return false;
  if (OwnerCharacter && damageable->OwnerObject() == &OwnerCharacter->Owner()) return false;
  info.Owner = OwnerCharacter;
  info.Direction = VectorUtills::DirectionOf(info.Velocity());
  info.Force = info.Magnitude() * Pushing;
  info.Damageable = damageable;
  if (!damageable->CanDamage() || !CanDamageDamageable(*damageable)) return false;
  info.DamagedRigidbody = damageable->DamagedRigidbody(info.DamagePoint);
  _damagedDamageables.emplace_back(damageable);
  damageable->Damage(info);
  for (const DamageWeaponSetup& setup : _damages) {
    if (std::find(setup.Ids.begin(), setup.Ids.end(), id) == setup.Ids.end()) continue;
    if (!MulticallLockerManager::Instance().TryPlay(setup.Multicall)) continue;
    HapticManager::Instance().Impact(setup.Impact);
    AudioUtils::Play(setup.Audio);
  }
  return true;
}

}  // namespace game
