#pragma once
#include "characters/weapons/ThrowableWeapon.h"
#include "core/utils/MinMax.h"

namespace game {

/// A thrown weapon in the hands of an opponent: some time after the throw he comes to it by himself.
class ThrowableWeaponBot : public ThrowableWeapon {
  FIELDS(ThrowableWeaponBot, ThrowableWeapon, _shotTimeInterval, _reloadTimeInterval)
 public:
  bool IsWeaponReady() const override { return _isShotAvailable; }
  void Initialize() override;
  void Dispose() override;
  void Attack(const WeaponInputInfo& info) override;
  void FinishAttack() override;

 private:
  float PauseFactor() const;
  Task<> Reloading();

  MinMaxFloat _shotTimeInterval{0.35f, 0.6f};   // until he comes to it
  MinMaxFloat _reloadTimeInterval{0.6f, 1.1f};  // until he can throw again

  bool _isShotAvailable = true;
  Task<> _reloadRoutine;
};

}  // namespace game
