#pragma once
#include "characters/bots/AttackBotStateBase.h"

namespace game {

/// As long as he sees somebody.
class TargetingBotState : public AttackBotStateBase {
 public:
  TargetingBotState() { SetCanExit(true); }
  bool CanEntry() const override;
  void UpdateState(float deltaTime) override;
};
class TargetingBotStateLink : public BotStateLink<TargetingBotState> {
  FIELDS(TargetingBotStateLink, BotStateLinkBase)
};
class TargetingBotStateSettings : public BotStateSettings<TargetingBotState, AttackBotStateSettingsBase> {
  FIELDS(TargetingBotStateSettings, AttackBotStateSettingsBase)
};

/// At one point, whoever stands there.
class AttackLoopBotState : public AttackBotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void UpdateState(float deltaTime) override;
};
class AttackLoopBotStateLink : public BotStateLink<AttackLoopBotState> {
  FIELDS(AttackLoopBotStateLink, BotStateLinkBase)
};
class AttackLoopBotStateSettings : public BotStateSettings<AttackLoopBotState, AttackBotStateSettingsBase> {
  FIELDS(AttackLoopBotStateSettings, AttackBotStateSettingsBase)
};

}  // namespace game
