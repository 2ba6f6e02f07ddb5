#pragma once
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"
#include "levels/damage/DamageInfo.h"

namespace game {

class BulletBase;
class ExplosionComponent;

/// The kind of a bullet; this one only flies.
class BulletImplementation : public Component {
  FIELDS(BulletImplementation, Component)
 public:
  Ref<BulletBase> Bullet;  // since its launch

  virtual void Initialize() {}
  virtual void Dispose() {}
  virtual void Damage(DamageInfo&) {}
  virtual void DestroyBullet() {}
};

/// Explodes where it ends.
class BulletImplementationGrenade : public BulletImplementation {
  FIELDS(BulletImplementationGrenade, BulletImplementation, _explosionComponent)
 public:
  void Initialize() override;
  void DestroyBullet() override;

 private:
  Ref<ExplosionComponent> _explosionComponent;
};

/// Flies out and comes back, whatever is in its way.
class BoomerangBullet : public BulletImplementation {
  FIELDS(BoomerangBullet, BulletImplementation, _flyDistance, _flyDuration, _flyCurve)
 public:
  void Initialize() override;
  void Dispose() override { _flyTweener.Kill(); }

 private:
  void Returned();

  float _flyDistance = 12;  // it turns back halfway
  float _flyDuration = 1.4f;
  Curve _flyCurve;
  Tween _flyTweener;
};

}  // namespace game
