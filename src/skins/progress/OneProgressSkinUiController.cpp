/*
 * Runs a progress bar towards a skin in separate steps. Showing the screen takes the reward and
 * its counter from the show data and draws the saved value. Adding progress raises the saved value
 * at once, and after a delay a tween lets the bar catch up; its end redraws the settled state and
 * tells the listeners. A full bar then leads to a popup or to the buttons on the bar itself, and
 * both collecting and skipping end in a reset of the counter.
 */
#include "skins/progress/OneProgressSkinUiController.h"

#include "analytics/AnalyticsKeys.h"
#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "skins/ISkinHandler.h"
#include "skins/progress/CommonProgressSkinScreen.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(OneProgressSkinUiController)

ProgressSkinSettings* OneProgressSkinUiController::CurrentSkinScreenSetting() {
  // Picked on first use and kept until Hide clears it, so one showing keeps to one set. Callers
  // use the result unchecked, so the list needs at least one entry.
  if (!_currentSkinSettings) _currentSkinSettings = CurrentSkinScreenSettings::Current(_infoSkinScreenSettings);
  return _currentSkinSettings;
}
ISkinReward* OneProgressSkinUiController::Reward() const { return _skin ? &_skin->Reward() : nullptr; }
// Looks one addition beyond the saved value: with 20 to add, it is true from 20 below the target
// upwards. AddProgress changes the saved value at once, so after it the answer is about the
// addition that follows.
bool OneProgressSkinUiController::IsNextFillIsFinal() {
  return _oneProgress && _oneProgress->CurrentValue() + CurrentSkinScreenSetting()->ProgressForAdd >=
                             OneProgressSkinHandlerExt::TargetValue;
}

void OneProgressSkinUiController::Show() {
  _isCompleted = false;
  const auto info = std::dynamic_pointer_cast<IUiProgressSkinInfo>(VisualRoot()->ShowData());
  if (!info) return;
  _emptyRewardSwitcher.SwitchActivity(!info->Reward);
  if (!info->Reward) return;
  ISkinHandler& handler = info->Reward->SkinHandler();
  _skin = handler.GetEntityForId(info->Reward->Id(), -1);
  _oneProgress = handler.Exts().GetExt<OneProgressSkinHandlerExt>();
  if (_addProgressButton)
    _shown.Hear(_addProgressButton->onClick, this, &OneProgressSkinUiController::WatchForProgress);
  if (_addSkinButton) _shown.Hear(_addSkinButton->onClick, this, &OneProgressSkinUiController::WatchForSkin);
  if (_skipButton) _shown.Hear(_skipButton->onClick, this, &OneProgressSkinUiController::Skip);
  if (_oneProgress) Refresh();
  // Refresh has just marked the bar as settled. AddProgress takes that back itself; in the other
  // case it is taken back here, because the addition is still to come.
  if (_isAutomaticControl)
    AddProgress();
  else
    _isCollected = false;
  for (const ProgressSkinInfo& one : _infos) one.ApplyData(info->Reward->SkinType(), _newSkinText, _illustrationImage);
}

void OneProgressSkinUiController::Hide() {
  _currentSkinSettings = nullptr;
  // Has to come before the counter is let go below. With a popup template the reset is left to the
  // popup's callbacks.
  if (_isCompleted && !_progressSkinScreen && _oneProgress) _oneProgress->ResetProgressSkin();
  // Both the delay and the tween lead to Refresh, which uses _oneProgress without a check, so they
  // are stopped before the pointer is cleared.
  _pendingFill.Stop();
  _fillTween.Kill();
  _oneProgress = nullptr;
}

// ---- The bar

void OneProgressSkinUiController::SetFill(float fill) {
  _progressImage->SetFillAmount(fill);
  if (_inverseProgressImage) _inverseProgressImage->SetFillAmount(1 - fill);
  ShowPercent(int(100 * fill));
}

void OneProgressSkinUiController::ShowPercent(int percent) {
  _progressText->SetText(CurrentSkinScreenSetting()->ProgressTextFormat, std::clamp(percent, 0, 100));
}

void OneProgressSkinUiController::Refresh() {
  const int value = _oneProgress->CurrentValue();
  SetFill(std::clamp(float(value) / OneProgressSkinHandlerExt::TargetValue, 0.f, 1.f));
  // Replaces the text that SetFill derived from the fraction, where cutting to an integer can land
  // one too low, with the saved value itself.
  ShowPercent(value);
  _isCompleted = value >= OneProgressSkinHandlerExt::TargetValue;
  _completedProgressSwitcher.SwitchActivity(_isCompleted);
  if (_completedProgressSwitchableUiElement) _completedProgressSwitchableUiElement->SwitchActivity(_isCompleted);
  if (_rewardImage) _rewardImage->SetSprite(_isCompleted ? Reward()->Sprite() : Reward()->InactiveSprite());
  _isCollected = true;
}

void OneProgressSkinUiController::AddProgress() {
  // With a counter this stays false until the tween ends in Refresh; without one there is nothing
  // to wait for.
  _isCollected = !_oneProgress;
  _targetFillAmount = 0;
  if (!_oneProgress) return;
  _oneProgress->AddProgress(CurrentSkinScreenSetting()->ProgressForAdd);
  RefreshWithAnimation();
}

void OneProgressSkinUiController::RefreshWithAnimation() {
  // A second addition replaces a fill that is still waiting or running. Nothing is lost, as the
  // target comes from the whole saved value: from 40, two additions of 20 aim at 60 and then at
  // 80.
  _pendingFill.Stop();
  _fillTween.Kill();
  _targetFillAmount =
      std::clamp(float(_oneProgress->CurrentValue()) / OneProgressSkinHandlerExt::TargetValue, 0.f, 1.f);
  _pendingFill =
      DelayManager::Instance().ExecuteInTimeUnscaled(_animationDelayToFill, {this, &OneProgressSkinUiController::Fill});
}

void OneProgressSkinUiController::Fill() {
  const float from = _progressImage->FillAmount();
  // A bar that already stands at its target needs no time, yet still gets a tween, because the
  // completion handler hangs on it.
  const float seconds = IsSame(from, _targetFillAmount) ? 0 : _animationFillTime;
  _fillTween = Tween::Between(this, from, _targetFillAmount, seconds, &OneProgressSkinUiController::SetFill)
                   .Unscaled()
                   .OnComplete({this, [this] {
                                  HapticManager::Instance().Impact(_completeSkinProgressImpact);
                                  // Comes before the event so that listeners find IsCompleted and
                                  // IsCollected up to date.
                                  Refresh();
                                  OnCompleteFilling();
                                }});
}

// ---- The skin

void OneProgressSkinUiController::ShowProgress(const Callback<>& callback) {
  _showCallback = callback;
  // Without a popup template the bar makes the offer itself, so the caller's callback runs
  // straight away.
  if (!_progressSkinScreen) {
    OnShowProgressScreen();
    return InvokeShowEvent();
  }
  auto info = std::make_shared<CommonProgressSkinScreenInfo>();
  info->Reward = Reward();
  info->CompleteCallback = {this, &OneProgressSkinUiController::InvokeCompleteEvent};
  info->CollectCallback = {this, &OneProgressSkinUiController::CollectReward};
  info->SkipCallback = {this, &OneProgressSkinUiController::SkipReward};
  ScreensManager& screens = ScreensManager::Instance();
  screens.ShowPopup(dynamic_cast<PopupBase*>(screens.GetScreen(*_progressSkinScreen)), info);
  OnShowProgressScreen();
}

void OneProgressSkinUiController::CollectReward() {
  _skin->Collect({AnalyticsKeys::Skins::UnlockSkinTypes::PercentProgress, "", ""});
  _skin->Use();
  // Shares the reset, without which the bar would stay full for a skin already taken.
  SkipReward();
}
void OneProgressSkinUiController::SkipReward() {
  if (_oneProgress) _oneProgress->ResetProgressSkin();
}

void OneProgressSkinUiController::WatchForProgress() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (isWatched) AddProgress();
                                              }},
                                             CurrentSkinScreenSetting()->AddProgressAdPlacement);
}
void OneProgressSkinUiController::WatchForSkin() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (!isWatched) return;
                                                // CollectReward resets the counter, so Hide must not
                                                // take the bar for a full one and reset it again.
                                                _isCompleted = false;
                                                CollectReward();
                                                InvokeCompleteEvent();
                                              }},
                                             CurrentSkinScreenSetting()->AddSkinAdPlacement);
}
void OneProgressSkinUiController::Skip() {
  ScreensManager::Instance().BlockUi(ScreensManager::DefaultKey);
  SkipReward();
  InvokeCompleteEvent();
}

}  // namespace game
