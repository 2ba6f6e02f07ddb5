#include "modes/results/WinScreen.h"

#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/ui/controls/Button.h"
#include "meta/chests/ChestRoomManager.h"
#include "meta/chests/ChestRoomScreen.h"
#include "modes/results/ResultRewardUiController.h"
#include "profile/StatisticsData.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/rate/RateManager.h"
#include "skins/progress/CommonProgressSkinScreen.h"
#include "skins/progress/ProgressSkinUiTweenController.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(WinScreen)

void WinScreen::Create() {
  ResultScreenBase::Create();
  _localStatisticsData = CorvanelSave::Instance().GetData<LocalStatisticsData>();
  _specialButtonSwitcher->SwitchActivity(false);
}

void WinScreen::ShowImpl() {
  ResultScreenBase::ShowImpl();
  _currentRewardMultiplier = 1;
  _isPaid = false;
  _shown.Hear(_nextButton->onClick, this, &WinScreen::NextButtonClicked);
  _shown.Hear(_nextButtonSpecial->onClick, this, &WinScreen::NextButtonSpecialClicked);
  RefreshSpecialButton();
  if (!_skinUiController || !_skinUiController->CanAnimate()) AskForRating();
  if (!_skinUiController) return;
  _shown.Hear(_skinUiController->OnStopFillingEvent, this, &WinScreen::AskForRating);
  _shown.Hear(_skinUiController->OnFinishFillingEvent, this, &WinScreen::GiveWayToNewSkin);
  _shown.Hear(_skinUiController->OnFinishCompletelyEvent, this, &WinScreen::GoNext);
}

void WinScreen::HideImpl() {
  ResultScreenBase::HideImpl();
  TryHideProgressSkinScreen();
}

void WinScreen::RefreshSpecialButton() {
  if (_shouldAlwaysUseSpecialButton) return _specialButtonSwitcher->SwitchActivity(true);
  // The new skin comes by itself: whatever is offered beside it would be gone before one can choose.
  if (_skinUiController && _skinUiController->IsNextFillIsFinal()) return _specialButtonSwitcher->SwitchActivity(false);
  const int count = (_localStatisticsData ? _localStatisticsData->SpecialButtonCounter : 0) + 1;
  const bool isDue = _spicialButtonFrequency != 0 && count % _spicialButtonFrequency == 0;
  // Several times nothing is no offer: it comes with the next win that pays.
  if (isDue && _rewardUiController->CurrentAmount() <= 0) return _specialButtonSwitcher->SwitchActivity(false);
  _specialButtonSwitcher->SwitchActivity(isDue);
  if (_localStatisticsData) _localStatisticsData->SpecialButtonCounter = isDue ? 0 : count;
}

void WinScreen::AskForRating() {
  // Once he is on his way, the window would meet his thumb in the next screen; a video would hide it until then.
  if (_isPaid || GameStateManager::Instance().State() != GameState::Finish) return;
  if (AdvertisementManager::Instance().IsShowing()) return;
  if (!_skinUiController || !_skinUiController->IsNextFillIsFinal()) RateManager::Instance().TryShowRatePopup("");
}

void WinScreen::NextButtonClicked() {
  if (_shouldHideProgressSkinScreen) return;  // a new skin came during the video, and leads on once it is taken
  // Who is in a hurry sees a finished skin at once, not at the next win.
  if (!_skinUiController || !_skinUiController->TryCompleteNow()) GoNext();
}

void WinScreen::NextButtonSpecialClicked() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (!isWatched) return;
                                                _currentRewardMultiplier = float(_specialMultiplier);
                                                NextButtonClicked();
                                              }},
                                             Placement());
}

void WinScreen::GoNext() {
  if (IsLeaving() || std::exchange(_isPaid, true)) return;
  if (!_shouldHideProgressSkinScreen)
    return _rewardUiController->CollectAnimated(_currentRewardMultiplier, {this, &WinScreen::FinishScreen});
  _rewardUiController->Collect(_currentRewardMultiplier);
  FinishScreen();
}

// ---- What comes before the way on

void WinScreen::GiveWayToNewSkin() {
  _shouldHideProgressSkinScreen = true;
  SwitchVisibility(false);
  if (auto* universal = game::ScreensManager::Instance().GetUniversalScreen<CanvasVisualBase>())
    universal->SwitchVisibility(false);
}

void WinScreen::TryHideProgressSkinScreen() {
  if (!std::exchange(_shouldHideProgressSkinScreen, false)) return;
  game::ScreensManager& screens = game::ScreensManager::Instance();
  screens.HidePopup<ProgressSkinScreen>();
  if (auto* universal = screens.GetUniversalScreen<CanvasVisualBase>(); universal && universal->IsActive())
    universal->SwitchVisibility(true);
}

bool WinScreen::ShouldShowChestRoom() const { return ChestRoomManager::Instance().CanShowScreen(); }

void WinScreen::TryShowChestRoom(const Callback<>& callback) {
  TryHideProgressSkinScreen();
  if (auto* room = game::ScreensManager::Instance().ShowPopup<ChestRoomScreen>())
    room->OnComplete.Add(callback);
  else
    callback();
}

}  // namespace game
