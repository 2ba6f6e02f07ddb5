/*
 * Fills the skin bar of a win screen from within the screen's own animation and then offers the
 * reward. Showing draws the value saved before the win; when the animation builds its tween, the
 * win is added to the saved value and the bar runs from the old fraction to the new one. The end
 * of the tween redraws the bar and, if it is full, schedules the offer, which a pluggable
 * implementation carries out at once, with buttons or with a popup. Flags for the added win and
 * the made offer keep either from happening twice when the animation, an early completion and
 * hiding cross.
 */
#include "skins/progress/ProgressSkinUiTweenController.h"

#include "analytics/AnalyticsKeys.h"
#include "core/save/CorvanelSave.h"
#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "skins/ISkinHandler.h"
#include "skins/progress/CommonProgressSkinScreen.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "ui/animation/UiAnimationTweenBase.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ProgressSkinUiTweenImplementation)
REGISTER(ProgressSkinUiImplementationWithButtons)
REGISTER(ProgressSkinUiImplementationWithScreen)
REGISTER(ProgressSkinUiTweenController)

// ---- The animation that fills it

namespace {

class ProgressSkinUiTweenSettings : public UiTweenSettings {
  FIELDS(ProgressSkinUiTweenSettings, UiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(ProgressSkinUiTweenSettings)

class ProgressSkinUiAnimationTween : public UiAnimationTween<ProgressSkinUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;

  // Only the way to the target fills the bar. In the other cases an empty tween is returned and
  // the callback is not called here. CompleteFilling is passed as the base tween's completion
  // handler, and the caller's callback is attached in addition.
  Tween Animate(AnimationTargetValueType direction, const Callback<>& callback) override {
    if (direction == AnimationTargetValueType::Start || !_controller || !_controller->CanAnimate()) return {};
    return UiAnimationTween::Animate(direction, {this, [this] { _controller->CompleteFilling(); }})
        .AlsoOnComplete(callback);
  }
  // Redraws the saved value whichever end is asked for, and does not add the win; that is left to
  // MakeTween or, failing that, to Hide.
  void ForceSetTargetValue(AnimationTargetValueType) override {
    if (_controller && _controller->CanAnimate()) _controller->Refresh();
  }

 protected:
  // The controller is looked up on the animated object itself. If there is none, the two methods
  // above do nothing.
  void SetTargetImpl(SceneObject& target) override { _controller = target.Get<ProgressSkinUiTweenController>(); }
  Tween MakeTween(AnimationTargetValueType, float seconds) override {
    // Must be read before StartFilling, which raises the saved value. With 40 saved and 20 to add,
    // the tween runs from the fraction for 40 to that for 60; read afterwards, both ends would be
    // the same.
    const float from = _controller->CurrentFillAmount();
    _controller->StartFilling();
    return Tween::Between(_controller.Get(), from, _controller->CurrentFillAmount(), seconds,
                          &ProgressSkinUiTweenController::SetValue);
  }

 private:
  Ref<ProgressSkinUiTweenController> _controller;
};

std::unique_ptr<UiAnimationTweenBase> ProgressSkinUiTweenSettings::TweenImplementation() {
  return std::make_unique<ProgressSkinUiAnimationTween>(*this);
}

}  // namespace

// ---- The bar

ProgressSkinSettings* ProgressSkinUiTweenController::CurrentSkinScreenSetting() {
  if (!_currentSkinSettings) _currentSkinSettings = CurrentSkinScreenSettings::Current(_infoSkinScreenSettings);
  return _currentSkinSettings;
}
int ProgressSkinUiTweenController::CurrentValue() const {
  return _oneProgressExt ? _oneProgressExt->CurrentValue() : 0;
}
int ProgressSkinUiTweenController::TargetValue() const { return OneProgressSkinHandlerExt::TargetValue; }
ISkinReward* ProgressSkinUiTweenController::Reward() const {
  return _rewardEntity ? &_rewardEntity->Reward() : nullptr;
}
bool ProgressSkinUiTweenController::IsNextFillIsFinal() {
  // Once the win is in the saved value it must not count again: 60 with 20 to come gives 80 before
  // AddProgress, and the saved 80 gives the same after it.
  const int coming = _hasReward && !_isWinAdded ? CurrentSkinScreenSetting()->ProgressForAdd : 0;
  return _hasReward && CurrentValue() + coming >= TargetValue();
}

void ProgressSkinUiTweenController::Create() {
  _noRewardDynamicUiElementSequence.Create();
  _stopFillingDynamicUiElementSequence.Create();
  _completeDynamicUiElementSequence.Create();
  // Set before the implementation's own Create, so that it can already reach the controller there.
  _tweenImplementation->Controller = this;
  _tweenImplementation->Create();
}

void ProgressSkinUiTweenController::Show() {
  // With show data of another kind this block is skipped, and _hasReward, which Hide has cleared,
  // leads to the branch without a reward.
  if (const auto info = std::dynamic_pointer_cast<IUiProgressSkinInfo>(VisualRoot()->ShowData())) {
    _isCompleted = _isWinAdded = _isOffered = false;
    _hasReward = info->Reward;
    if (_hasReward) {
      ISkinHandler& handler = info->Reward->SkinHandler();
      _rewardEntity = handler.GetEntityForId(info->Reward->Id(), 0);
      _oneProgressExt = handler.Exts().GetExt<OneProgressSkinHandlerExt>();
      // A reward whose handler keeps no progress counter is treated as no reward, since the rest
      // of the class uses the counter unchecked when this flag is set.
      _hasReward = _oneProgressExt;
    }
    _hasRewardSwitcher.SwitchFullActivity(true);
    _hasRewardSwitcher.SwitchActivity(_hasReward);
    _noRewardDynamicUiElementSequence.ForceHide();
    _stopFillingDynamicUiElementSequence.ForceHide();
    _completeDynamicUiElementSequence.ForceHide();
  }
  if (_hasReward) {
    Refresh();
    // The reward's own sprite goes in first, because a matching entry in _skinInfos may replace it
    // with its illustration.
    if (_rewardImage) _rewardImage->SetSprite(Reward()->Sprite());
    for (const ProgressSkinInfo& one : _skinInfos) one.ApplyData(Reward()->SkinType(), _skinInfoText, _rewardImage);
    _availableAddProgress = _addProgressCount > 0 ? _addProgressCount : std::numeric_limits<int>::max();
    // More progress by video is not offered when this win fills the bar by itself.
    SwitchAddProgressButtonActivity(!IsNextFillIsFinal());
  } else {
    if (_completedProgressSwitchableUiElement) _completedProgressSwitchableUiElement->SwitchActivity(false);
    _noRewardDynamicUiElementSequence.Show();
  }
  if (_addProgressButton)
    _shown.Hear(_addProgressButton->onClick, this, &ProgressSkinUiTweenController::WatchForProgress);
  _tweenImplementation->Show();
}

void ProgressSkinUiTweenController::Hide() {
  // Who goes on before the bar has begun to fill has won all the same.
  if (_hasReward && !_isWinAdded) AddProgress();
  // A delayed offer must not come up once the screen has gone.
  _completion.Stop();
  _currentSkinSettings = nullptr;
  _tweenImplementation->Hide();
  // A bar that is full but was not yet offered keeps its progress, so the next Show can offer it.
  // Collecting and skipping clear _isCompleted, so a reset already done is not repeated here.
  if (_isCompleted && _isOffered) _oneProgressExt->ResetProgressSkin();
  // With the flag down, CanAnimate is false and AddProgress does nothing until the next Show.
  _hasReward = _isCompleted = false;
  _noRewardDynamicUiElementSequence.Close();
  _stopFillingDynamicUiElementSequence.Close();
  _completeDynamicUiElementSequence.Close();
}

void ProgressSkinUiTweenController::SwitchAddProgressButtonActivity(bool isOn) {
  if (_addProgressButton) _addProgressButton->Owner().SetActive(isOn);
}

void ProgressSkinUiTweenController::SetValue(float fill) {
  fill = std::clamp(fill, 0.f, 1.f);
  _progressImage->SetFillAmount(fill);
  if (_inverseProgressImage) _inverseProgressImage->SetFillAmount(1 - fill);
  // Shows points, not the fraction. Rounding matters because a value divided by the target and
  // multiplied again can end just below the whole number.
  _progressText->SetText(CurrentSkinScreenSetting()->ProgressTextFormat, int(std::lround(fill * float(TargetValue()))));
}

void ProgressSkinUiTweenController::Refresh() {
  SetValue(CurrentFillAmount());
  _isCompleted = CurrentValue() >= TargetValue();
  if (_completedProgressSwitchableUiElement) _completedProgressSwitchableUiElement->SwitchActivity(_isCompleted);
  if (_isCompleted) SwitchAddProgressButtonActivity(false);
  // Each redraw starts the delay afresh, so at most one offer is waiting, and none is scheduled
  // after it has been made.
  _completion.Stop();
  if (_isCompleted && !_isOffered)
    _completion = DelayManager::Instance().ExecuteInTimeUnscaled(_completeFillingDelay,
                                                                 {this, &ProgressSkinUiTweenController::Complete});
}

bool ProgressSkinUiTweenController::TryCompleteNow() {
  if (_isOffered || !IsNextFillIsFinal()) return false;
  // The animation may not have started yet, so the win is added here; StartFilling then leaves it
  // alone because the offer has been made.
  if (!_isWinAdded) AddProgress();
  Refresh();
  // Refresh has just scheduled the same offer with a delay. It is cancelled, as Complete follows
  // directly.
  _completion.Stop();
  Complete();
  return true;
}

void ProgressSkinUiTweenController::Complete() {
  // Set before the event and the implementation run, so that a Refresh or TryCompleteNow from
  // within them cannot make a second offer.
  _isOffered = true;
  OnFinishFillingEvent();
  _tweenImplementation->StartComplete({this, &ProgressSkinUiTweenController::FinishCompletely}, true);
}

void ProgressSkinUiTweenController::StartFilling() {
  if (_fillingSwitcher) _fillingSwitcher->SwitchActivity(true);
  // Runs for the win and again for each watched video, adding one portion each time. After the
  // offer the animation may still play, but adds nothing.
  if (!_isOffered) AddProgress();
}

void ProgressSkinUiTweenController::AddProgress() {
  if (!_hasReward) return;
  _isWinAdded = true;
  _oneProgressExt->AddProgress(CurrentSkinScreenSetting()->ProgressForAdd);
  CorvanelSave::Instance().SaveInBackground();  // the win is saved already
}

void ProgressSkinUiTweenController::CompleteFilling() {
  HapticManager::Instance().Impact(_completeSkinProgressImpact);
  if (_fillingSwitcher) _fillingSwitcher->SwitchActivity(false);
  // Decides _isCompleted, on which the choice of sequence below depends, and schedules the offer
  // if the bar is full.
  Refresh();
  (_isCompleted ? _completeDynamicUiElementSequence : _stopFillingDynamicUiElementSequence).Show();
  OnStopFillingEvent();
}

void ProgressSkinUiTweenController::WatchForProgress() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (!isWatched) return;
                                                // With a limit of 2, the first video leaves 1 and
                                                // the button stays; the second leaves 0 and it goes.
                                                SwitchAddProgressButtonActivity(--_availableAddProgress > 0);
                                                // Progress is not added here directly: the animation
                                                // does it through StartFilling, so the bar moves
                                                // from the old value to the new one.
                                                _progressSkinDynamicElement->Animate(AnimationTargetValueType::Target);
                                                OnAddNewProgressEvent();
                                              }},
                                             CurrentSkinScreenSetting()->AddProgressAdPlacement);
}

void ProgressSkinUiTweenController::CollectReward() {
  _rewardEntity->Collect({VisualRoot()->Placement(), AnalyticsKeys::Skins::UnlockSkinTypes::PercentProgress});
  _rewardEntity->Use();
  // Keeps Hide from resetting the counter a second time. The event comes last, when the reward is
  // taken and the counter is reset.
  _isCompleted = false;
  _oneProgressExt->ResetProgressSkin();
  CorvanelSave::Instance().SaveInBackground();
  OnCollectEvent();
}

void ProgressSkinUiTweenController::SkipReward() {
  _isCompleted = false;
  _oneProgressExt->ResetProgressSkin();
  OnSkipEvent();
}

// ---- What comes when it is full

void ProgressSkinUiImplementationWithButtons::Show() {
  // Both buttons are required here, unlike the optional ones of the controller.
  _shown.Hear(_addSkinButton->onClick, this, &ProgressSkinUiImplementationWithButtons::AddSkin);
  _shown.Hear(_skipButton->onClick, this, &ProgressSkinUiImplementationWithButtons::Skip);
}
void ProgressSkinUiImplementationWithButtons::Hide() { _shown.End(); }
void ProgressSkinUiImplementationWithButtons::AddSkin() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                if (!isWatched) return;
                                                Controller->CollectReward();
                                                // Comes after the reward is settled, since it runs
                                                // the callback that tells the listeners the player
                                                // is through.
                                                Complete();
                                              }},
                                             Controller->AddSkinAdPlacement());
}
void ProgressSkinUiImplementationWithButtons::Skip() {
  Controller->SkipReward();
  Complete();
}

// The flag for calling at once is ignored: the popup receives the action as its completion
// callback. Collecting and skipping go back to the controller, which owns the counter and its
// events.
void ProgressSkinUiImplementationWithScreen::StartComplete(const Callback<>& action, bool) {
  auto info = std::make_shared<CommonProgressSkinScreenInfo>();
  info->Reward = Controller->Reward();
  info->CompleteCallback = action;
  info->CollectCallback = {Controller.Get(), &ProgressSkinUiTweenController::CollectReward};
  info->SkipCallback = {Controller.Get(), &ProgressSkinUiTweenController::SkipReward};
  ScreensManager& screens = ScreensManager::Instance();
  screens.ShowPopup(dynamic_cast<PopupBase*>(screens.GetScreen(*_progressSkinScreen)), info);
}

}  // namespace game
