#include "levels/objects/BonusFinishTrigger.h"

#include "analytics/AnalyticsKeys.h"
#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "characters/Character.h"
#include "core/time/TimeManager.h"
#include "engine/animation/Animator.h"
#include "feedback/EffectSpawner.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBonus.h"
#include "levels/model/LevelEntityId.h"
#include "levels/objects/breakables/BreakableObject.h"
#include "levels/objects/obstacles/ObstacleBase.h"
#include "levels/provider/LevelsManager.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(BonusFinishTrigger)

Transform& BonusFinishTrigger::FinishPoint() const { return _breakable ? _breakable->GetTransform() : GetTransform(); }

void BonusFinishTrigger::TriggerDamaged(Character& attacker) {
  auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
  if (!level || attacker.Id() != _playerId || level->IsLevelFinished()) return;
  level->BlockAfterFinish();
  AudioUtils::Play(_finishSound);
  OnFinish();
  SwitchAvailability(false);
  if (_breakable) _breakable->TriggerBreak();
  if (auto* bonus = dynamic_cast<LevelBonus*>(level)) BeginBonus(*bonus);
}

void BonusFinishTrigger::BeginBonus(LevelBonus& level) {
  _bonusSequenceActive = true;
  level.Player()->SetImmortally(ImmortalReasons::Won, true);
  level.Player()->SetImmortallyByLevel(true);
  if (auto* carrier = Owner().GetInParents<ObstacleBase>()) carrier->Halt();  // a chest that ran away is caught
  _timeScaleRoutine = SlowTime();
  level.CameraController()->SetCurrentTarget(_cameraPoint);
  level.CameraController()->SetNewCameraInfo(CameraTypes::BonusChestOpen,
                                             {this, [this, level = Ref(&level)] { _openRoutine = OpenChest(level); }});
}

Task<> BonusFinishTrigger::SlowTime() {
  TimeManager::Instance().SetTimeScaleTween(_timeScaleInfo, Key);
  co_await RealSeconds(double(_timeScaleInfo.SwitchDuration));
  co_await Seconds(double(_timeScaleDuration));
  TimeManager::Instance().SetTimeScaleTween(_defaultTimeScale, Key);
}

Task<> BonusFinishTrigger::OpenChest(Ref<LevelBonus> level) {
  _chestAnimator->SetBool(ChestOpenName, true);
  co_await Seconds(double(_collectRewardDelay));
  if (!level) co_return;
  _confettiEffect->Spawn();
  _reward.SetValue(double(level->BonusReward()));
  const ScreenBase* screen = ScreensManager::Instance().CurrentScreen.Value();
  CurrencyAnimationSpawnInfo flight(_spawnRewardsPoint->Position(), _reward);
  flight.IsGamePosition = true;
  flight.AnimationCallback = {this, [this, level] { _closeLevelRoutine = FiniahAnimation(level); }};
  _reward.TryPlayAnimation(
      {RewardCollectType::Immediate, {screen ? screen->Placement() : Key, Key, AnalyticsKeys::PurchaseType::Free}},
      flight);
}

Task<> BonusFinishTrigger::FiniahAnimation(Ref<LevelBonus> level) {
  co_await Seconds(double(_closeLevelDelay));
  StopBonusDelayed();
  if (level) level->FinishLevel(true);
}

void BonusFinishTrigger::StopBonusDelayed() {
  _timeScaleRoutine.Stop();
  _openRoutine.Stop();
  _closeLevelRoutine.Stop();
  if (std::exchange(_bonusSequenceActive, false) && TimeManager::IsCreated())
    TimeManager::Instance().RemoveTimeScale(Key);
}

}  // namespace game
