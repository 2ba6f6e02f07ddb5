#include "characters/weapons/ThrowableWeaponBot.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"

namespace game {

REGISTER(ThrowableWeaponBot)

void ThrowableWeaponBot::Initialize() {
  ThrowableWeapon::Initialize();
  _isShotAvailable = true;
}

void ThrowableWeaponBot::Dispose() {
  ThrowableWeapon::Dispose();
  _reloadRoutine.Stop();
}

void ThrowableWeaponBot::Attack(const WeaponInputInfo& info) {
  ThrowableWeapon::Attack(info);
  _reloadRoutine.Stop();
  // Let go by a blow, it is no throw: to come to it would break off whatever he does next, such as a teleport.
  if (info.Magnitude <= 0) return;
  _isShotAvailable = false;
  _reloadRoutine = Reloading();
}

// Who is hit forgets his weapon until he attacks anew: else he would be drawn to it while he is stunned.
void ThrowableWeaponBot::FinishAttack() {
  ThrowableWeapon::FinishAttack();
  _reloadRoutine.Stop();
  _isShotAvailable = true;
}

float ThrowableWeaponBot::PauseFactor() const {
  const auto* enemy = dynamic_cast<EnemyImplementationBase*>(OwnerCharacter->CharacterImplementation());
  return enemy ? enemy->PauseFactor : 1;
}

Task<> ThrowableWeaponBot::Reloading() {
  co_await Seconds(double(_shotTimeInterval.RandomValue() * PauseFactor()));
  co_await Until([owner = OwnerCharacter] { return !owner || owner->CharacterState() != CharacterState::Damaged; });
  if (!OwnerCharacter) co_return;
  OwnerCharacter->CharacterWeaponController()->StartAttack();
  co_await Seconds(double(_reloadTimeInterval.RandomValue() * PauseFactor()));
  _isShotAvailable = true;
}

}  // namespace game
