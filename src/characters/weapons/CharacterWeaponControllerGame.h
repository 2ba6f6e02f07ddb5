#pragma once
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "core/time/Waits.h"
#include "core/utils/MinMax.h"

namespace game {

/// Of a figure that fights: it leads each attack through all its weapons.
class CharacterWeaponControllerGame : public CharacterWeaponControllerBase {
  FIELDS(CharacterWeaponControllerGame, CharacterWeaponControllerBase, _character, _pushForce, _characterPushForce)
 public:
  /// One of its weapons hit a character.
  Event<DamageInfo&> OnAnybodyDamagedEvent;

  /// How much faster his weapons fly, and how much further they push whom they hit.
  void SetStrength(float throwing, float pushing);
  void StartAttack();
  /// With a magnitude of 0 to 1; the figure is pushed back.
  void Attack(const WeaponInputInfo& input);
  void ResetAttack();
  void FinishAttack();
  /// What was thrown comes back to the hands.
  void ResetToCharacter();
  void SwitchAttack(bool isAttack);

  void InitializeWeapon(WeaponBase& weapon) override;

 protected:
  void DisposeWeapon(WeaponBase& weapon) override;

 private:
  void WeaponDamaged(DamageInfo& info) { OnAnybodyDamagedEvent(info); }
  template <class F>
  void Each(F&& act);

  Ref<Character> _character;
  MinMaxFloat _pushForce{15, 45};
  MinMaxFloat _characterPushForce{6, 6};
  float _throwing = 1;
  float _pushing = 1;
};

/// Until the clip of the character's attack says that it leaves the hand.
class WaitAvailableAttack : public Object, public CustomWait {
 public:
  explicit WaitAvailableAttack(Character& character);
  bool KeepsWaiting() override { return _isWaiting; }

 private:
  void Attacked() { _isWaiting = false; }
  bool _isWaiting = true;
};

}  // namespace game
