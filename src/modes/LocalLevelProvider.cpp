#include "modes/LocalLevelProvider.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "core/states/GameStateManager.h"
#include "levels/fights/LevelBase.h"
#include "modes/LocalGameContainer.h"
#include "modes/arena/screens/ArenaWinScreen.h"
#include "modes/daily/DailyEventsManager.h"
#include "modes/daily/DailyResultScreens.h"
#include "modes/results/LoseScreen.h"
#include "modes/results/ResultShowInfos.h"
#include "modes/results/WinReward.h"
#include "modes/results/WinScreen.h"
#include "screens/ScreensManager.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "skins/progress/ProgressSkinSettings.h"
#include "tutorials/CommonTutorialController.h"

namespace game {

REGISTER(LocalGameContainer)
REGISTER(LocalLevelProviderCreateImpl)

namespace {

ISkinReward* ProgressSkin() {
  ISkinReward* skin = SkinUtils::TryGetOneProgressSkin(CharacterSkinHandler::Instance());
  return skin ? skin : SkinUtils::TryGetOneProgressSkin(WeaponSkinHandler::Instance());
}

void OweProgress(const ProgressSkinSettings* settings) {
  if (const ISkinReward* skin = settings ? ProgressSkin() : nullptr)
    skin->SkinHandler().Exts().GetExt<OneProgressSkinHandlerExt>()->Owe(settings->ProgressForAdd);
}

}  // namespace

FinishInfo LocalGameContainer::WinFinishInfo(const std::string& levelType) const {
  for (const FinishInfo& info : _winFinishInfos)
    if (info.LevelType == levelType) return info;
  return {};
}

std::unique_ptr<LevelProvider> LocalLevelProviderCreateImpl::CreateProvider() const {
  return std::make_unique<LocalLevelProvider>();
}

void LocalLevelProvider::ProviderInitializeImpl() {
  _localGameContainer = dynamic_cast<LocalGameContainer*>(&GameContainer::Instance());
  if (!_localGameContainer) throw std::logic_error("the game container knows nothing of levels");
  if (_tutorialController || !_localGameContainer->LevelTutorial()) return;
  _tutorialController = &Instantiate(*_localGameContainer->LevelTutorial());
  Scenes::Keep(_tutorialController->Owner());
}

LocalLevelProvider::~LocalLevelProvider() {
  if (_tutorialController) DestroyNow(_tutorialController->Owner());
}

Task<> LocalLevelProvider::CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info) {
  const Task<> creation = LevelProvider::CreateLevel(info);
  if (_tutorialController) {
    const TutorialExtData data;
    _tutorialController->PreInitializeTutorial(data);
    _tutorialController->InitializeTutorial(data);
  }
  co_await creation;
}

void LocalLevelProvider::DestroyCurrentLevel() {
  LevelProvider::DestroyCurrentLevel();
  if (_tutorialController) _tutorialController->DisposeTutorial();
}

void LocalLevelProvider::StartArenaLevel(const std::shared_ptr<CommonCreateLevelInfo>& info) {
  // Not before the lobby is covered: the level brings its own camera and sky.
  GameStateManager::Instance().ShowTransition(GameState::Game, {this, [this, info] { CreateLevel(info); }}, {});
}

void LocalLevelProvider::StartDailyEventsLevel(const std::shared_ptr<CommonCreateLevelInfo>& info) {
  StartFromPopup(info, "DailyEventsPopup");
}
void LocalLevelProvider::StartStealthLevel(const std::shared_ptr<CommonCreateLevelInfo>& info) {
  StartFromPopup(info, "StealthModePopup");
}

void LocalLevelProvider::StartFromPopup(const std::shared_ptr<CommonCreateLevelInfo>& info, std::string popup) {
  GameStateManager::Instance().ShowTransition(
      GameState::Game,
      {this,
       [this, info, popup = std::move(popup)] {
         CreateLevel(info);
         ScreensManager& screens = ScreensManager::Instance();
         if (auto* shown = dynamic_cast<PopupBase*>(screens.GetExistedScreen(popup))) screens.HidePopup(shown);
       }},
      {});
}

void LocalLevelProvider::PreLevelFinishImpl(const CommonLevelFinishInfo& finishInfo) {
  const std::string type = CurrentLevel()->LevelType();
  if (finishInfo.FinishType != DefaultFinishType || type == LevelTypes::Stealth) return;
  const bool isWin = finishInfo.IsWin;
  const FinishInfo info = isWin ? _localGameContainer->WinFinishInfo(type) : _localGameContainer->LoseFinishInfo();
  std::shared_ptr<ResultScreenShowInfo> result;
  if (isWin)
    result = std::make_shared<WinScreenShowInfo>();
  else
    result = std::make_shared<LoseScreenShowInfo>();
  result->RewardAmount = info.RewardAmount;
  if (const auto* level = GetCurrentLevel<LevelBase>()) result->KilledEnemiesCount = level->KilledEnemiesCount();
  result->ShowSound = info.Sound;

  // What the win brings is saved with it, whether the player sees the result or not.
  if (isWin && type == LevelTypes::DailyEvents) {
    DailyEventsManager::Instance().CompleteLevel();
    AudioUtils::Play(info.Sound);  // the calendar follows, and no screen that would play it
  } else if (isWin) {
    WinReward::Owe(double(result->Coins(type)));
    OweProgress(_localGameContainer->SkinProgress());
  }
  ShowResult(CurrentLevel(), isWin, info.DelayToShowScreen, result);
}

Task<> LocalLevelProvider::ShowResult(Ref<CommonLevel> level, bool isWin, float delay,
                                      std::shared_ptr<ResultScreenShowInfo> result) {
  co_await RealSeconds(double(delay));
  // Whoever has gone elsewhere meanwhile is not called back.
  if (!level || level != CurrentLevel()) co_return;
  GameStateManager::Instance().SetState(GameState::Finish);

  const bool isDaily = level->LevelType() == LevelTypes::DailyEvents;
  if (isWin && isDaily) {
    GameStateManager::Instance().ShowTransition(GameState::Menu,
                                                {this, [] { DailyEventsManager::Instance().ShowEvents(); }});
    co_return;
  }
  if (auto* win = dynamic_cast<WinScreenShowInfo*>(result.get())) win->Reward = ProgressSkin();
  ScreensManager& screens = ScreensManager::Instance();
  if (isDaily)
    screens.ShowScreen<DailyLoseScreen>(result);
  else if (!isWin)
    screens.ShowScreen<LoseScreen>(result);
  else if (level->LevelType() == LevelTypes::Arena)
    screens.ShowScreen<ArenaWinScreen>(result);
  else
    screens.ShowScreen<WinScreen>(result);
}

}  // namespace game
