#pragma once
#include "characters/bots/BotStateLinks.h"

namespace game {

/// Appears at the next one of his places; at the last one he stays.
class TeleportBotState : public BotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void StateEntry() override;
  void StateExit() override;

 private:
  void Arrived();
  int _currentTeleportIndex = 0;
};
class TeleportBotStateLink : public BotStateLink<TeleportBotState> {
  FIELDS(TeleportBotStateLink, BotStateLinkBase)
};
class TeleportBotStateSettings : public BotStateSettings<TeleportBotState> {
  FIELDS(TeleportBotStateSettings, BotStateSettingsBase)
};

}  // namespace game
