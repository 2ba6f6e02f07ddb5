#include "characters/weapons/FirearmsWeapon.h"

#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/bullets/BulletBase.h"
#include "core/utils/VectorUtills.h"
#include "feedback/EffectSpawner.h"
#include "levels/exts/SpawnLevelExt.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(FirearmsWeapon)

void FirearmsWeapon::Initialize() {
  WeaponBase::Initialize();
  LevelBase* level = OwnerCharacter ? OwnerCharacter->Level() : nullptr;
  _spawnLevelExt = level ? level->Exts().GetExt<SpawnLevelExt>() : nullptr;
  SwitchRigidbody(false);
  SwitchColliders(_defaultCollidersActivity);
  if (!OwnerCharacter) return;
  for (const auto& [name, clip] : _ownerClips) OwnerCharacter->CharacterAnimator()->SetClip(name, clip);
}

void FirearmsWeapon::Dispose() {
  WeaponBase::Dispose();
  _shotRoutine.Stop();
  _reloadRoutine.Stop();
  SwitchRigidbody(true);
  if (!OwnerCharacter) return;
  for (const auto& [name, clip] : _ownerClips) OwnerCharacter->CharacterAnimator()->SetClip(name, nullptr);
}

void FirearmsWeapon::StartAttack() {
  SetIsAttacking(true);
  OwnerCharacter->CharacterAnimator()->SetIsAiming(true);
  _isShotAvailable = !_reloadRoutine;
}

void FirearmsWeapon::FinishAttack() {
  WeaponBase::FinishAttack();
  _shotRoutine.Stop();
  OwnerCharacter->CharacterAnimator()->SetIsAiming(false);
}

void FirearmsWeapon::Attack(const WeaponInputInfo& info) {
  WeaponBase::Attack(info);
  Aim(info.Direction);
  _attackInfo.Magnitude = _pushMagnitude.RandomValue();
  _shotRoutine.Stop();
  if (_spawnLevelExt) _shotRoutine = Shot();  // else it is only shown
}

// In the world: whoever holds it may face either way.
void FirearmsWeapon::Aim(const glm::vec2& direction) {
  if (!_fireRotateRoot || VectorUtills::IsEquals(_fireRotateAxis, glm::vec3(0)) || direction == glm::vec2(0)) return;
  const glm::vec3 aimed = _fireRotateRoot->DirectionToWorld(glm::normalize(_fireRotateAxis));
  _fireRotateRoot->SetRotation(FromToRotation(aimed, glm::vec3(direction, 0)) * _fireRotateRoot->Rotation());
}

Task<> FirearmsWeapon::Shot() {
  _isShotAvailable = false;
  if (_reloadRoutine) co_await _reloadRoutine;
  CharacterWeaponControllerGame& controller = *OwnerCharacter->CharacterWeaponController();
  if (_shotDelay < 0) {
    co_await WaitFor(std::make_shared<WaitAvailableAttack>(*OwnerCharacter));
  } else {
    controller.SwitchAttack(false);
    co_await Seconds(double(_shotDelay));
    controller.SwitchAttack(true);
  }
  for (int left = _bulletsInQueue; left > 0; --left) {
    SpawnBullet();
    co_await Seconds(double(_queueFrequency));
  }
  _reloadRoutine = Reloading();
}

Task<> FirearmsWeapon::Reloading() {
  OwnerCharacter->CharacterWeaponController()->ResetAttack();
  co_await Seconds(double(_shotFrequency * ShotFrequencyMultiplier - _queueFrequency * float(_bulletsInQueue)));
  _reloadRoutine = {};
  if (IsAttacking()) OwnerCharacter->CharacterWeaponController()->StartAttack();
}

BulletBase& FirearmsWeapon::SpawnBullet() {
  BulletBase& bullet = _spawnLevelExt->CreateBullet(*_bulletTemplate, *_bulletsPoint);
  if (_shotEffect) _shotEffect->Spawn();
  AudioUtils::Play(_shotSound);
  if (_isBulletForwardFromWeapon) _attackInfo.Direction = glm::vec2(_bulletsPoint->Forward());
  bullet.Info = _attackInfo;
  bullet.OwnerCharacter = OwnerCharacter;
  bullet.ExcludeEntityIds = ExcludeEntityIds();

  // Its own bullets never hit the shooter; the next one who fires this bullet may hit him.
  CharacterRagdollController* ragdoll = OwnerCharacter->CharacterRagdollController();
  ragdoll->IgnoreCollision(bullet.Collider(), true);
  IgnoreCollision(bullet.Collider(), true);
  bullet.OnDisposed.Add(ragdoll, [ragdoll](BulletBase& one) { ragdoll->IgnoreCollision(one.Collider(), false); });
  bullet.OnDisposed.Add(this, [this](BulletBase& one) { IgnoreCollision(one.Collider(), false); });
  bullet.OnDamage.Add(this, &FirearmsWeapon::BulletDamages);

  bullet.Initialize();
  bullet.GetTransform().SetUp(glm::vec3(_attackInfo.Direction, 0));
  return bullet;
}

}  // namespace game
