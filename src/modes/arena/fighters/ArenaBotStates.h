#pragma once
#include "characters/bots/AttackBotStateBase.h"
#include "engine/maths/Curve.h"

namespace game {

/// Attacks somebody else each time, until he is hit.
class TargetingArenaBotState : public AttackBotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void UpdateState(float deltaTime) override;

 private:
  glm::vec3 AimAt(const glm::vec3& target) const;
};
class TargetingArenaBotStateLink : public BotStateLink<TargetingArenaBotState> {
  FIELDS(TargetingArenaBotStateLink, BotStateLinkBase)
};
class TargetingArenaBotStateSettings : public BotStateSettings<TargetingArenaBotState, AttackBotStateSettingsBase> {
  FIELDS(TargetingArenaBotStateSettings, AttackBotStateSettingsBase)
};

/// Vanishes now and then, and appears far from there.
class TeleportArenaBotState : public BotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void StateEntry() override;
  void StateExit() override;

 private:
  void Arrived();
};
class TeleportArenaBotStateLink : public BotStateLink<TeleportArenaBotState> {
  FIELDS(TeleportArenaBotStateLink, BotStateLinkBase)
};
class TeleportArenaBotStateSettings : public BotStateSettings<TeleportArenaBotState> {
  FIELDS(TeleportArenaBotStateSettings, BotStateSettingsBase, MinTeleportDistance, TeleportChanceCurve)
 public:
  float MinTeleportDistance = 4;
  Curve TeleportChanceCurve;  // 0 to 1, by the share of health that he has left
};

}  // namespace game
