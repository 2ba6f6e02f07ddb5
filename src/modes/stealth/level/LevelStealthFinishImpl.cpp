#include "modes/stealth/level/LevelStealthFinishImpl.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "audio/sources/AudioSystemSource.h"
#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/exts/StealthCharacterExts.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/PatrolController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "core/states/GameStateManager.h"
#include "levels/camera/CameraController.h"
#include "modes/results/WinReward.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/level/LevelStealth.h"
#include "modes/stealth/level/StealthCreateLevelInfo.h"
#include "modes/stealth/screens/StealthResultScreens.h"
#include "profile/StatisticsData.h"
#include "resources/rewards/CurrencyRewards.h"
#include "screens/ScreensManager.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/animation/kinds/Move.h"
#include "ui/animation/kinds/Rotation.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(LevelStealthFinishImpl)

namespace {

double CoinsOf(const CommonRewardEntity& reward) {
  return dynamic_cast<const CoinsCurrencyReward*>(reward.Reward()) ? reward.Value() : 0;
}

// By then the level is gone.
Callback<> Result(bool isWin) {
  return {&StealthModeManager::Instance(), [isWin] { StealthModeManager::Instance().CompleteLevel(isWin); }};
}

}  // namespace

void LevelStealthFinishImpl::CreateImpl() {
  FinishImplementation::CreateImpl();
  _levelStealth = dynamic_cast<LevelStealth*>(Level());
  if (!_levelStealth) throw std::logic_error(Owner().PathName() + " ends stealth levels only");
  _focusBossAnimation->Create();
  if (_loseFinishSwitcher) _loseFinishSwitcher->SwitchActivity(false);
}

void LevelStealthFinishImpl::FinishLevelImpl() {
  FinishImplementation::FinishLevelImpl();
  const CommonLevelFinishInfo& info = Level()->FinishInfo();
  if (info.FinishType == CommonLevelFinishInfo::DestroyFinishType) return StealthModeManager::Instance().LeaveLevel();
  _isWin = info.IsWin;
  _boss = _levelStealth->CharactersLevelExt()->Boss();
  if (_levelStealth->Player()) _levelStealth->Player()->BlockAll();
  GameStateManager::Instance().SetState(GameState::Finish);
  if (_isWin)
    ShowWinScreen(BookWin());
  else
    Lose();
}

void LevelStealthFinishImpl::Lose() {
  if (_loseFinishSwitcher) _loseFinishSwitcher->SwitchActivity(true);
  _alarmAudioSource = AudioUtils::Play(_alarmSound);
  if (!_boss) {
    ShowLoseScreen();
    return;
  }
  // A weapon that still flies comes too late: nobody loses against a boss whom he has killed.
  _boss->SetImmortally(ImmortalReasons::Won, true);
  if (auto* enemy = dynamic_cast<EnemyImplementationBase*>(_boss->CharacterImplementation()))
    enemy->MovementController()->SetRotationSpeed(0);
  if (Level()->FinishInfo().FinishType == FinishTypes::BossFoundPlayer) {
    Level()->CameraController()->SetEnabled(false);
    StopEnemy(_boss);
    ShowLoseScreen();
    return;
  }
  StopEnemy(_levelStealth->EnemyFoundPlayer());
  FocusBoss();
}

void LevelStealthFinishImpl::StopEnemy(Character* enemy) {
  auto* implementation = enemy ? dynamic_cast<EnemyImplementationBase*>(enemy->CharacterImplementation()) : nullptr;
  if (!implementation) return;
  enemy->BlockAll();
  for (auto* sight : enemy->Owner().GetAllInTree<CharacterTargetingControllerBase>()) sight->Stop();
  implementation->PatrolController()->BreakPatrol();
}

void LevelStealthFinishImpl::FocusBoss() {
  if (auto* ext = _boss->Exts().GetExt<StealthBossCharacterExt>()) ext->Win();
  Level()->CameraController()->SetEnabled(false);
  SetupBossWinAnimation();
  _focusBossAnimation->AnimateShow({this, [this] { ShowLoseScreen(); }});
}

// What the asset gives as the end of the way is meant from the boss.
void LevelStealthFinishImpl::SetupBossWinAnimation() {
  const glm::vec3 camera = Level()->CameraController()->GetTransform().Position();
  _focusBossAnimation->GetAllTweens<MoveUiAnimationTween>([&](MoveUiAnimationTween& tween, int) {
    tween.MoveUiSettings().StartValue = camera;
    tween.MoveUiSettings().EndValue += _boss->Root()->Position();
  });
  // He turns to the camera from either side, and less far when he was just turning.
  _focusBossAnimation->GetAllTweens<LocalRotationUiAnimationTween>([&](LocalRotationUiAnimationTween& tween, int) {
    tween.SetTarget(&_boss->Root()->Owner());
    tween.KindSettings().EndValue *= -_boss->Root()->Forward().x;
  });
}

// What the win brings is saved with it, whether the player sees the result or not.
std::shared_ptr<StealthWinScreenShowInfo> LevelStealthFinishImpl::BookWin() {
  StealthModeManager& manager = StealthModeManager::Instance();
  const ItemEntity* item = manager.CurrentEntity();
  if (!item) return nullptr;
  auto info = std::make_shared<StealthWinScreenShowInfo>();
  info->EnemiesCount = _levelStealth->KilledEnemiesCount();
  info->BossCount = _levelStealth->CharactersLevelExt()->KilledBossesCount();
  const CommonRewardEntity& enemies = manager.StealthConfig.Value()->EnemiesReward;
  info->EnemiesReward = {enemies.Reward(), enemies.Value() * info->EnemiesCount};
  info->BossReward = {item->Reward().Reward(), item->Reward().Value() * info->BossCount};
  info->ShowSound = _winSound;
  info->Callback = Result(_isWin);
  info->TargetText = item->NameText();
  WinReward::Owe(CoinsOf(info->EnemiesReward) + CoinsOf(info->BossReward));
  manager.BookWin();
  return info;
}

Task<> LevelStealthFinishImpl::ShowWinScreen(std::shared_ptr<StealthWinScreenShowInfo> info) {
  co_await Seconds(double(_winShowDelay));
  if (info) ScreensManager::Instance().ShowScreen<StealthWinScreen>(info);
}

Task<> LevelStealthFinishImpl::ShowLoseScreen() {
  co_await Seconds(double(_loseShowDelay));
  AudioUtils::Stop(_alarmAudioSource.Get());
  const ItemEntity* item = StealthModeManager::Instance().CurrentEntity();
  if (!item) co_return;
  const auto request = std::dynamic_pointer_cast<StealthCreateLevelInfo>(Level()->CreateLevelInfo);
  auto info = std::make_shared<StealthLoseScreenShowInfo>();
  info->IsRevive = request && !request->IsRevive;
  info->ShowSound = info->IsRevive ? _reviveSound : _loseSound;
  info->Callback = Result(_isWin);
  info->TargetText = item->NameText();
  ScreensManager::Instance().ShowScreen<StealthLoseScreen>(info);
}

void LevelStealthFinishImpl::DisposeImpl() {
  FinishImplementation::DisposeImpl();
  AudioUtils::Stop(_alarmAudioSource.Get());
}

}  // namespace game
