#pragma once
#include "characters/bots/BotStateLinks.h"

namespace game {

/// Until he stands.
class BotStartState : public BotStateBase {
 public:
  bool CanEntry() const override;
  void StateEntry() override { SetCanExit(true); }
};
class BotStartStateLink : public BotStateLink<BotStartState> {
  FIELDS(BotStartStateLink, BotStateLinkBase)
};

/// Stands there.
class IdleBotState : public BotStateBase {
 public:
  bool CanEntry() const override;
  void StateEntry() override;
};
class IdleBotStateLink : public BotStateLink<IdleBotState> {
  FIELDS(IdleBotStateLink, BotStateLinkBase)
};
class IdleBotStateSettings : public BotStateSettings<IdleBotState> {
  FIELDS(IdleBotStateSettings, BotStateSettingsBase)
};

/// Walks his way.
class PatrolBotState : public BotStateBase {
 public:
  PatrolBotState() { SetCanExit(true); }
  bool CanEntry() const override { return true; }
  void StateEntry() override;
  void UpdateState(float deltaTime) override;
  void StateExit() override;
};
class PatrolBotStateLink : public BotStateLink<PatrolBotState> {
  FIELDS(PatrolBotStateLink, BotStateLinkBase)
};

}  // namespace game
