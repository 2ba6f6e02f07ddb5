#pragma once
#include "modes/results/ResultScreenBase.h"

namespace game {

class LocalStatisticsData;
class ProgressSkinUiTweenController;
class ResultRewardUiController;
class SwitchableUiElementBase;

/// Pays for a won level: at once, or several times as much after a video, which is offered now and then. Its bar leads
/// to the next skin, and enough keys lead on to the chest room.
class WinScreen : public ResultScreenBase {
  FIELDS(WinScreen, ResultScreenBase, _rewardUiController, _nextButton, _nextButtonSpecial, _skinUiController,
         _spicialButtonFrequency, _specialMultiplier, _specialButtonSwitcher, _shouldAlwaysUseSpecialButton)
 public:
  void GoNext() override;
  void Create() override;

 protected:
  const ResultRewardUiController& RewardUiController() const { return *_rewardUiController; }
  int SpecialMultiplier() const { return _specialMultiplier; }
  void ShowImpl() override;
  void HideImpl() override;
  bool ShouldShowChestRoom() const override;
  void TryShowChestRoom(const Callback<>& callback) override;

 private:
  void RefreshSpecialButton();
  void AskForRating();
  void NextButtonClicked();
  void NextButtonSpecialClicked();
  void GiveWayToNewSkin();
  void TryHideProgressSkinScreen();

  Ref<ResultRewardUiController> _rewardUiController;
  Ref<Button> _nextButton;
  Ref<Button> _nextButtonSpecial;
  Ref<ProgressSkinUiTweenController> _skinUiController;  // none where no bar is shown
  int32_t _spicialButtonFrequency = 0;                   // on every so many screens; 0: never, -1: always
  int32_t _specialMultiplier = 2;
  Ref<SwitchableUiElementBase> _specialButtonSwitcher;
  bool _shouldAlwaysUseSpecialButton = false;

  Ref<LocalStatisticsData> _localStatisticsData;
  float _currentRewardMultiplier = 1;
  bool _isPaid = false;
  bool _shouldHideProgressSkinScreen = false;
};

}  // namespace game
