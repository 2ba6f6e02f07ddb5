#pragma once
#include "characters/weapons/WeaponBase.h"
#include "engine/assets/Layers.h"

namespace game {

/// Hurts what its bearer runs into.
class Shield : public WeaponBase {
  FIELDS(Shield, WeaponBase, _damageInfo, _damageLayers)
 public:
  void OnCollisionEnter(const Collision& collision) override;

 private:
  DamageInfo _damageInfo;
  LayerMask _damageLayers{0};
};

/// Is only carried.
class WeaponDummy : public WeaponBase {
  FIELDS(WeaponDummy, WeaponBase)
 public:
  void Initialize() override;
  void Dispose() override;
};

}  // namespace game
