#include "modes/stealth/screens/StealthResultScreens.h"

#include "audio/AudioUtils.h"
#include "core/states/GameStateManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "modes/results/WinReward.h"
#include "modes/stealth/StealthModeManager.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(StealthResultScreenBase)
REGISTER(StealthWinScreen)
REGISTER(StealthLoseScreen)

void StealthResultScreenBase::ShowImpl() {
  ScreenBase::ShowImpl();
  _isLeaving = false;
  _shown.Hear(_nextButton->onClick, this, &StealthResultScreenBase::GoNext);
  const auto info = std::dynamic_pointer_cast<StealthResultScreenShowInfo>(ShowData());
  if (!info) return;
  _showInfo = info;
  if (info->ShowSound) AudioUtils::Play(info->ShowSound);
  _targetText->SetText(_targetTextFormat, info->TargetText);
}

void StealthResultScreenBase::PreFinish() {
  if (std::exchange(_isLeaving, true)) return;
  AdvertisementManager::Instance().ShowInterstitial(Placement(), {this, [this](bool) { Finish(); }});
}

void StealthResultScreenBase::Finish() {
  GameStateManager::Instance().ShowTransition(
      GameState::Menu, _showInfo ? std::exchange(_showInfo, nullptr)->Callback : game::Callback<>());
}

// ---- Won

void StealthWinScreen::ShowImpl() {
  StealthResultScreenBase::ShowImpl();
  _shown.Hear(_adRewardButton->onClick, this, &StealthWinScreen::ShowRewardVideo);
  _isPaid = false;
  _winInfo = std::dynamic_pointer_cast<StealthWinScreenShowInfo>(ShowData());
  if (!_winInfo) return;
  _enemiesCountText->SetText(_enemiesCountTextFormat, _winInfo->EnemiesCount);
  _bossCountText->SetText(_bossCountTextFormat, _winInfo->BossCount);
  _bossRewardSpawner->Spawn(_winInfo->BossReward, this);
  if (_winInfo->EnemiesCount > 0) _enemyRewardSpawner->Spawn(_winInfo->EnemiesReward, this);
  _emptyEnemiesSwitcher->SwitchActivity(_winInfo->EnemiesCount <= 0);
}
void StealthWinScreen::HideImpl() {
  StealthResultScreenBase::HideImpl();
  _bossRewardSpawner->DeSpawn();
  _enemyRewardSpawner->DeSpawn();
  _winInfo = nullptr;
}

void StealthWinScreen::GoNext() {
  if (IsLeaving() || std::exchange(_isPaid, true)) return;
  if (!_winInfo) return PreFinish();
  const RewardAnimationInfo pay{RewardCollectType::Immediate, ResourceChangeInfo::At(Placement())};
  CurrencyAnimationSpawnInfo flight;
  flight.ShouldBlockUi = true;
  WinReward::SetPaid();
  _enemyRewardSpawner->TryPlayAnimation(pay, flight);
  flight.AnimationCallback = {this, &StealthWinScreen::PreFinish};
  _bossRewardSpawner->TryPlayAnimation(pay, flight);
}

void StealthWinScreen::ShowRewardVideo() {
  AdvertisementManager::Instance().ShowVideo(
      {this,
       [this](bool isWatched) {
         if (!isWatched || !_winInfo || IsLeaving()) return;
         for (CommonRewardEntity* reward : {&_winInfo->BossReward, &_winInfo->EnemiesReward})
           reward->SetValue(reward->Value() * _adRewardMultiplier);
         GoNext();
       }},
      Placement());
}

// ---- Lost

void StealthLoseScreen::Create() {
  StealthResultScreenBase::Create();
  _bounceAnimation->Create();
}

void StealthLoseScreen::ShowImpl() {
  StealthResultScreenBase::ShowImpl();
  _shown.Hear(_restartButton->onClick, this, &StealthLoseScreen::Revive);
  _shown.Hear(_giveUpButton->onClick, this, &StealthLoseScreen::GoNext);
  const auto info = std::dynamic_pointer_cast<StealthLoseScreenShowInfo>(ShowData());
  if (!info) return;
  _reviveSwitcher->SwitchActivity(info->IsRevive);
  if (info->IsRevive)
    _countdown.Start(*_timerImage, {_startImageColor, _middleImageColor, _endImageColor}, _timeToAutoHidePopup,
                     {this, &StealthLoseScreen::SetTimerValue}, {this, &StealthLoseScreen::GoNext});
}
void StealthLoseScreen::HideImpl() {
  StealthResultScreenBase::HideImpl();
  _countdown.Stop();
  _bounceAnimation->Close();
}

void StealthLoseScreen::SetTimerValue(int value) {
  if (std::exchange(_timerValue, value) == value) return;
  _timerText->SetPlainText(ToText(value));
  if (value != 0) _bounceAnimation->AnimateShowSilent();
}

void StealthLoseScreen::Revive() {
  if (IsLeaving()) return;
  _countdown.Pause();
  AdvertisementManager::Instance().ShowVideo({this, &StealthLoseScreen::VideoShown}, Placement());
}
void StealthLoseScreen::VideoShown(bool isWatched) {
  if (IsLeaving()) return;
  if (!isWatched) {
    _countdown.GoOn();
    return;
  }
  _countdown.Stop();
  game::ScreensManager::Instance().HideCurrentScreen();
  StealthModeManager::Instance().RestartDay();
}

void StealthLoseScreen::GoNext() {
  _countdown.Stop();
  PreFinish();
}

}  // namespace game
