#include "characters/bots/ChangeCharacteristicsBotState.h"

#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/FirearmsWeapon.h"

namespace game {

REGISTER(CharacterChangeCharacteristicBase)
REGISTER(CharacterChangeCharacteristicWeaponShotDelay)
REGISTER(ChangeCharacteristicsBotStateLink)
REGISTER(ChangeCharacteristicsBotStateSettings)

void CharacterChangeCharacteristicWeaponShotDelay::ApplyToCharacter(game::Character& character) const {
  for (WeaponBase* weapon : character.CharacterWeaponController()->Weapons())
    if (auto* gun = dynamic_cast<FirearmsWeapon*>(weapon)) gun->ShotFrequencyMultiplier *= Multiplier;
}

void ChangeCharacteristicsBotState::StateEntry() {
  BotStateBase::StateEntry();
  if (const auto* settings = dynamic_cast<ChangeCharacteristicsBotStateSettings*>(Settings.Get()))
    for (const auto& characteristic : settings->Characteristics) characteristic->ApplyToCharacter(*Character);
  SetCanExit(true);
}

}  // namespace game
