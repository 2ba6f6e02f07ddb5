#pragma once
#include "characters/bots/BotStateLinks.h"
#include "core/utils/MinMax.h"

namespace game {

/// How an opponent attacks. Times are in seconds of the game.
class AttackBotStateSettingsBase : public BotStateSettingsBase {
  FIELDS(AttackBotStateSettingsBase, BotStateSettingsBase, StartTargetingDuration, TargetingDuration, TargetingOffset,
         PushMagnitude)
 public:
  MinMaxFloat StartTargetingDuration;  // before his first attack of all
  MinMaxFloat TargetingDuration;       // before the first one of each later time
  MinMaxFloat TargetingOffset;         // degrees that he aims off
  MinMaxFloat PushMagnitude{1, 1};     // of the force that his weapon has
};

/// Aims for a moment, then attacks whenever his weapon is ready.
class AttackBotStateBase : public BotStateBase {
 public:
  void Create() override;
  void StateEntry() override;
  void UpdateState(float deltaTime) override;
  void StateExit() override;
  void Dispose() override { _aim.Stop(); }

  void SwitchAttack(bool isEnabled) { _isAttackEnabled = isEnabled; }

 protected:
  bool CanAttack() const;
  void Attack(const glm::vec3& point);

 private:
  Task<> Aim(float seconds);

  Ref<AttackBotStateSettingsBase> _settings;
  bool _isAttackEnabled = false;
  bool _isFirstAttack = true;
  bool _isHeldUp = true;
  Task<> _aim;
};

}  // namespace game
