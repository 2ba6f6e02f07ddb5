#pragma once
#include "characters/weapons/WeaponBase.h"
#include "core/utils/MinMax.h"
#include "engine/animation/AnimationClip.h"
#include "engine/loop/Task.h"

namespace game {

class BulletBase;
class EffectSpawner;
class SpawnLevelExt;

/// Stays in the hand and fires bullets: a burst, then a pause in which it loads.
class FirearmsWeapon : public WeaponBase {
  FIELDS(FirearmsWeapon, WeaponBase, _shotSound, _shotEffect, _bulletsPoint, _bulletTemplate,
         _isBulletForwardFromWeapon, _shotDelay, _shotFrequency, _bulletsInQueue, _queueFrequency, _pushMagnitude,
         _fireRotateRoot, _fireRotateAxis, _defaultCollidersActivity, _ownerClips)
 public:
  float ShotFrequencyMultiplier = 1;  // of the time from burst to burst

  bool IsWeaponReady() const override { return _isShotAvailable; }
  void Initialize() override;
  void Dispose() override;
  void StartAttack() override;
  void Attack(const WeaponInputInfo& info) override;
  void ResetAttack() override { _isShotAvailable = false; }
  void FinishAttack() override;
  void StopShooting() { _shotRoutine.Stop(); }

 protected:
  Transform* FireRotateRoot() const { return _fireRotateRoot; }

 private:
  void Aim(const glm::vec2& direction);
  BulletBase& SpawnBullet();
  Task<> Shot();
  Task<> Reloading();
  void BulletDamages(DamageInfo& info) { CalculateDamage(info); }

  Ref<AudioSystemUnit> _shotSound;
  Ref<EffectSpawner> _shotEffect;
  Ref<Transform> _bulletsPoint;
  Ref<BulletBase> _bulletTemplate;
  bool _isBulletForwardFromWeapon = false;  // wherever its owner aims
  float _shotDelay = -1;                    // seconds; below 0 the clip of the attack says when
  float _shotFrequency = 1;                 // seconds from one burst to the next
  int32_t _bulletsInQueue = 1;
  float _queueFrequency = 0.1f;  // seconds between the bullets of a burst
  MinMaxFloat _pushMagnitude{14, 14};
  Ref<Transform> _fireRotateRoot;
  glm::vec3 _fireRotateAxis{0, 1, 0};  // of that root, points where it fires; 0: it does not turn
  bool _defaultCollidersActivity = false;
  std::map<std::string, Ref<AnimationClip>> _ownerClips;  // which its owner plays instead of his own of that name

  Ref<SpawnLevelExt> _spawnLevelExt;
  bool _isShotAvailable = false;
  Task<> _shotRoutine, _reloadRoutine;
};

}  // namespace game
