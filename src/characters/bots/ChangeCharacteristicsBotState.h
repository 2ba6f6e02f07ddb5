#pragma once
#include "characters/bots/BotStateLinks.h"

namespace game {

/// One thing that makes an opponent other than he was.
class CharacterChangeCharacteristicBase : public Object {
  FIELDS(CharacterChangeCharacteristicBase, Object)
 public:
  virtual void ApplyToCharacter(game::Character& character) const = 0;
};

/// All his guns load slower, or faster.
class CharacterChangeCharacteristicWeaponShotDelay : public CharacterChangeCharacteristicBase {
  FIELDS(CharacterChangeCharacteristicWeaponShotDelay, CharacterChangeCharacteristicBase, Multiplier)
 public:
  float Multiplier = 1;
  void ApplyToCharacter(game::Character& character) const override;
};

/// Changes what he can do, for good: each time adds to the times before.
class ChangeCharacteristicsBotState : public BotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void StateEntry() override;
};
class ChangeCharacteristicsBotStateLink : public BotStateLink<ChangeCharacteristicsBotState> {
  FIELDS(ChangeCharacteristicsBotStateLink, BotStateLinkBase)
};
class ChangeCharacteristicsBotStateSettings : public BotStateSettings<ChangeCharacteristicsBotState> {
  FIELDS(ChangeCharacteristicsBotStateSettings, BotStateSettingsBase, Characteristics)
 public:
  std::vector<std::unique_ptr<CharacterChangeCharacteristicBase>> Characteristics;
};

}  // namespace game
