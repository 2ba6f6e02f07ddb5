#include "characters/weapons/CharacterWeaponControllerGame.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/ragdoll/CharacterRagdollController.h"

namespace game {

REGISTER(CharacterWeaponControllerGame)

template <class F>
void CharacterWeaponControllerGame::Each(F&& act) {
  for (size_t i = 0; i < Weapons().size(); ++i)
    if (WeaponBase* weapon = Weapons()[i]) act(*weapon);
}

void CharacterWeaponControllerGame::SetStrength(float throwing, float pushing) {
  _throwing = throwing;
  _pushing = pushing;
}

void CharacterWeaponControllerGame::StartAttack() {
  Each([](WeaponBase& weapon) { weapon.StartAttack(); });
}

void CharacterWeaponControllerGame::Attack(const WeaponInputInfo& input) {
  SwitchAttack(true);
  const float force = _pushForce.ValueByRatio(input.Magnitude) * _throwing;
  Each([&](WeaponBase& weapon) {
    weapon.Pushing = _pushing;
    weapon.Attack({input.Direction, force, input.ShouldPlaySound});
  });
  const float recoil = _characterPushForce.ValueByRatio(input.Magnitude);
  _character->CharacterRagdollController()->AddForce(glm::vec3(-input.Direction * recoil, 0));
}

void CharacterWeaponControllerGame::ResetAttack() {
  SwitchAttack(false);
  Each([](WeaponBase& weapon) { weapon.ResetAttack(); });
}

void CharacterWeaponControllerGame::FinishAttack() {
  ResetAttack();
  Each([](WeaponBase& weapon) { weapon.FinishAttack(); });
}

void CharacterWeaponControllerGame::ResetToCharacter() {
  Each([](WeaponBase& weapon) { weapon.ResetToCharacter(); });
}

void CharacterWeaponControllerGame::SwitchAttack(bool isAttack) {
  _character->CharacterAnimator()->SetIsAttack(isAttack);
}

void CharacterWeaponControllerGame::InitializeWeapon(WeaponBase& weapon) {
  weapon.OwnerCharacter = _character;
  CharacterWeaponControllerBase::InitializeWeapon(weapon);
  weapon.OnAnybodyDamagedEvent.Add(this, &CharacterWeaponControllerGame::WeaponDamaged);
  for (Collider* collider : weapon.Colliders()) _character->CharacterRagdollController()->IgnoreCollision(*collider);
  weapon.InitializeIngame();
}

void CharacterWeaponControllerGame::DisposeWeapon(WeaponBase& weapon) {
  weapon.Dispose();
  weapon.DisposeIngame();
  weapon.OnAnybodyDamagedEvent.Remove(this, &CharacterWeaponControllerGame::WeaponDamaged);
}

WaitAvailableAttack::WaitAvailableAttack(Character& character) {
  character.CharacterAnimator()->EventHandler()->OnAttackEvent.Add(this, &WaitAvailableAttack::Attacked);
}

}  // namespace game
