#pragma once
#include "characters/bots/BotStateLinks.h"
#include "feedback/EffectSpawnInfo.h"

namespace engine {
class AnimationClip;
}

namespace game {

/// Shows for a while how angry he is; nothing touches him then.
class AngryBotState : public BotStateBase {
 public:
  static constexpr const char* AngryAnimationName = "AngryDefault";

  bool CanEntry() const override { return true; }
  void StateEntry() override;
  void StateExit() override;
  void Dispose() override;

 private:
  Task<> Rage(float seconds);

  Ref<SpawnedEffect> _headEffect;
  Task<> _rage;
};
class AngryBotStateLink : public BotStateLink<AngryBotState> {
  FIELDS(AngryBotStateLink, BotStateLinkBase)
};
class AngryBotStateSettings : public BotStateSettings<AngryBotState> {
  FIELDS(AngryBotStateSettings, BotStateSettingsBase, Duration, AngryClips, HeadEffect)
 public:
  float Duration = 1.5f;
  std::vector<Ref<AnimationClip>> AngryClips;
  EffectSpawnInfo HeadEffect;
};

}  // namespace game
