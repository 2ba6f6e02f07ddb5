#pragma once
#include "core/time/TimeChangeInfo.h"
#include "engine/loop/Task.h"
#include "levels/objects/TriggerBase.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace engine {
class Animator;
}

namespace game {

class AudioSystemUnit;
class BreakableObject;
class EffectSpawner;
class LevelBonus;

/// The chest at the end of a bonus level. The player's weapon opens it: time slows, the camera comes near, the reward
/// flies, and the level is won.
class BonusFinishTrigger : public TriggerBase {
  FIELDS(BonusFinishTrigger, TriggerBase, _playerId, _breakable, _chestAnimator, _collectRewardDelay, _closeLevelDelay,
         _timeScaleDuration, _spawnRewardsPoint, _cameraPoint, _confettiEffect, _timeScaleInfo, _defaultTimeScale,
         _finishSound, _reward)
 public:
  static constexpr const char* ChestOpenName = "Open";
  static constexpr const char* Key = "bonus_finish_trigger";

  Event<> OnFinish;

  Transform& FinishPoint() const;
  void Dispose() override { StopBonusDelayed(); }

  void TriggerDamaged(Character& attacker) override;
  void OnDisabled() override { StopBonusDelayed(); }

 private:
  void BeginBonus(LevelBonus& level);
  Task<> SlowTime();
  Task<> OpenChest(Ref<LevelBonus> level);
  Task<> FiniahAnimation(Ref<LevelBonus> level);
  void StopBonusDelayed();

  Ref<LevelEntityId> _playerId;     // only his weapon counts
  Ref<BreakableObject> _breakable;  // a chest that goes to pieces
  Ref<Animator> _chestAnimator;
  float _collectRewardDelay = 0.5f;
  float _closeLevelDelay = 0.5f;
  float _timeScaleDuration = 0.5f;
  Ref<Transform> _spawnRewardsPoint;
  Ref<Transform> _cameraPoint;
  Ref<EffectSpawner> _confettiEffect;
  TimeChangeInfo _timeScaleInfo = TimeChangeInfo::To(0.2f, 0.1f);
  TimeChangeInfo _defaultTimeScale = TimeChangeInfo::Default();
  Ref<AudioSystemUnit> _finishSound;
  CommonRewardEntity _reward;

  bool _bonusSequenceActive = false;
  Task<> _timeScaleRoutine, _openRoutine, _closeLevelRoutine;
};

}  // namespace game
