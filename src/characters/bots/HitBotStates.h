#pragma once
#include "characters/bots/BotStateLinks.h"
#include "core/utils/MinMax.h"

namespace game {

/// Stunned by a hit; until it is over he takes no other.
class DamagedBotState : public BotStateBase {
 public:
  bool CanEntry() const override;
  void StateEntry() override;
  void UpdateState(float deltaTime) override;
  void StateExit() override;
};
class DamagedBotStateLink : public BotStateLink<DamagedBotState> {
  FIELDS(DamagedBotStateLink, BotStateLinkBase)
};
class DamagedArenaBotState : public DamagedBotState {};
class DamagedArenaBotStateLink : public BotStateLink<DamagedArenaBotState> {
  FIELDS(DamagedArenaBotStateLink, BotStateLinkBase)
};

/// Lies where he fell.
class FallingBotState : public BotStateBase {
 public:
  bool CanEntry() const override { return true; }
  void StateEntry() override;
  void Dispose() override { _fall.Stop(); }

 private:
  Task<> Fall();
  Task<> _fall;
};
class FallingBotStateLink : public BotStateLink<FallingBotState> {
  FIELDS(FallingBotStateLink, BotStateLinkBase)
};
class FallingBotStateSettings : public BotStateSettings<FallingBotState> {
  FIELDS(FallingBotStateSettings, BotStateSettingsBase, FallingDuration)
 public:
  MinMaxFloat FallingDuration;
};

class FallingArenaBotState : public FallingBotState {};
class FallingArenaBotStateLink : public BotStateLink<FallingArenaBotState> {
  FIELDS(FallingArenaBotStateLink, BotStateLinkBase)
};
class FallingArenaBotStateSettings : public BotStateSettings<FallingArenaBotState, FallingBotStateSettings> {
  FIELDS(FallingArenaBotStateSettings, FallingBotStateSettings)
};

}  // namespace game
