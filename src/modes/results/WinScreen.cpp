#include "modes/results/WinScreen.h"

#include "core/save/CorvanelSave.h"
#include "engine/ui/controls/Button.h"
#include "modes/results/ResultRewardUiController.h"
#include "profile/StatisticsData.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/rate/RateManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(WinScreen)

void WinScreen::Create() {
  ResultScreenBase::Create();
  _localStatisticsData = CorvanelSave::Instance().GetData<LocalStatisticsData>();
}

void WinScreen::ShowImpl() {
  ResultScreenBase::ShowImpl();
  _currentRewardMultiplier = 1;
  _shown.Hear(_nextButton->onClick, this, &WinScreen::GoNext);
  _shown.Hear(_nextButtonSpecial->onClick, this, &WinScreen::NextButtonSpecialClicked);
  RefreshSpecialButton();
}

void WinScreen::HideImpl() { ResultScreenBase::HideImpl(); }

void WinScreen::RefreshSpecialButton() {
  if (_shouldAlwaysUseSpecialButton) return _specialButtonSwitcher->SwitchActivity(true);
  const int count = (_localStatisticsData ? _localStatisticsData->SpecialButtonCounter : 0) + 1;
  const bool isOffered = _spicialButtonFrequency != 0 && count % _spicialButtonFrequency == 0;
  _specialButtonSwitcher->SwitchActivity(isOffered);
  if (_localStatisticsData) _localStatisticsData->SpecialButtonCounter = isOffered ? 0 : count;
  RateManager::Instance().TryShowRatePopup(Placement());
}

void WinScreen::NextButtonSpecialClicked() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (!isWatched) return;
                                                _currentRewardMultiplier = float(_specialMultiplier);
                                                GoNext();
                                              }},
                                             Placement());
}

void WinScreen::GoNext() {
  if (IsLeaving()) return;
  _rewardUiController->Collect(_currentRewardMultiplier);
  FinishScreen();
}

}  // namespace game
