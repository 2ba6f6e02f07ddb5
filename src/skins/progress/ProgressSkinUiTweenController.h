#pragma once
#include "feedback/HapticManager.h"
#include "skins/progress/ProgressSkinSettings.h"
#include "ui/IScreenComponent.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/animation/DynamicUiElement.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class CommonProgressSkinScreen;
class OneProgressSkinHandlerExt;
class ProgressSkinUiTweenController;
class SkinRewardEntity;

/// What comes when the bar of a win screen is full.
class ProgressSkinUiTweenImplementation : public Component {
  FIELDS(ProgressSkinUiTweenImplementation, Component)
 public:
  Ref<ProgressSkinUiTweenController> Controller;
  virtual void Create() {}
  virtual void Show() {}
  virtual void Hide() {}
  /// Calls when the player is through with it.
  virtual void StartComplete(const Callback<>& action, bool isInvoke) {
    if (isInvoke) action();
  }
};

/// Two buttons on the bar itself.
class ProgressSkinUiImplementationWithButtons : public ProgressSkinUiTweenImplementation {
  FIELDS(ProgressSkinUiImplementationWithButtons, ProgressSkinUiTweenImplementation, _addSkinButton, _skipButton)
 public:
  void Show() override;
  void Hide() override;
  void StartComplete(const Callback<>& action, bool) override { _completeCallback = action; }
  void Complete() { _completeCallback(); }

 private:
  void AddSkin();
  void Skip();
  Ref<Button> _addSkinButton;
  Ref<Button> _skipButton;
  Callback<> _completeCallback;
  Listeners _shown;
};

/// The popup of the new skin.
class ProgressSkinUiImplementationWithScreen : public ProgressSkinUiTweenImplementation {
  FIELDS(ProgressSkinUiImplementationWithScreen, ProgressSkinUiTweenImplementation, _progressSkinScreen)
 public:
  void StartComplete(const Callback<>& action, bool isInvoke) override;

 private:
  Ref<CommonProgressSkinScreen> _progressSkinScreen;
};

/// The bar of a win screen towards the next skin. The animation of its screen fills it:
///
///   "DynamicUiElement": { "animationsSettings": [{ "class": "ProgressSkin", "duration": 0.8 }] }
class ProgressSkinUiTweenController : public Component, public IScreenComponent {
  FIELDS(ProgressSkinUiTweenController, Component, _tweenImplementation, _progressSkinDynamicElement,
         _infoSkinScreenSettings, _skinInfos, _fillingSwitcher, _progressImage, _inverseProgressImage, _rewardImage,
         _progressText, _skinInfoText, _hasRewardSwitcher, _noRewardDynamicUiElementSequence,
         _stopFillingDynamicUiElementSequence, _completeDynamicUiElementSequence, _completeFillingDelay,
         _completeSkinProgressImpact, _completedProgressSwitchableUiElement, _addProgressCount, _addProgressButton)
 public:
  Event<> OnStopFillingEvent;
  Event<> OnFinishFillingEvent;     // it is full
  Event<> OnFinishCompletelyEvent;  // and the player is through with it; for those who have asked since the last time
  Event<> OnAddNewProgressEvent;
  Event<> OnSkipEvent;
  Event<> OnCollectEvent;

  ProgressSkinSettings* CurrentSkinScreenSetting();
  int CurrentValue() const;
  int TargetValue() const;
  float CurrentFillAmount() const { return float(CurrentValue()) / float(TargetValue()); }
  bool CanAnimate() const { return _hasReward; }
  ISkinReward* Reward() const;
  const std::string& AddSkinAdPlacement() { return CurrentSkinScreenSetting()->AddSkinAdPlacement; }
  /// This win fills it, whether the bar shows that already or not.
  bool IsNextFillIsFinal();

  /// Offers what a full bar leads to without waiting for its animation. False when this win does not fill it, or the
  /// offer has been made.
  bool TryCompleteNow();

  void StartFilling();
  void CompleteFilling();
  void Refresh();
  void SetValue(float fill);
  virtual void AddProgress();
  void CollectReward();
  void SkipReward();
  void FinishCompletely() { OnFinishCompletelyEvent.RaiseOnce(); }
  void SwitchAddProgressButtonActivity(bool isOn);

  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  void WatchForProgress();
  void Complete();

  Ref<ProgressSkinUiTweenImplementation> _tweenImplementation;
  Ref<DynamicUiElement> _progressSkinDynamicElement;
  std::vector<CurrentSkinScreenSettings> _infoSkinScreenSettings;
  std::vector<ProgressSkinInfo> _skinInfos;
  Ref<SwitchableUiElementBase> _fillingSwitcher;
  Ref<Image> _progressImage;
  Ref<Image> _inverseProgressImage;
  Ref<ImageUniversal> _rewardImage;
  Ref<TextUniversal> _progressText;
  Ref<TextUniversal> _skinInfoText;
  ObjectsSwitcher _hasRewardSwitcher;
  DynamicShowHideUiElementsSequence _noRewardDynamicUiElementSequence;
  DynamicShowHideUiElementsSequence _stopFillingDynamicUiElementSequence;
  DynamicShowHideUiElementsSequence _completeDynamicUiElementSequence;
  float _completeFillingDelay = 0;  // real seconds
  ImpactFeedback _completeSkinProgressImpact = ImpactFeedback::Medium;
  Ref<SwitchableUiElementBase> _completedProgressSwitchableUiElement;
  int32_t _addProgressCount = -1;  // videos on one screen; without a limit when it is 0 or less
  Ref<Button> _addProgressButton;

  Ref<SkinRewardEntity> _rewardEntity;
  Ref<OneProgressSkinHandlerExt> _oneProgressExt;
  Ref<ProgressSkinSettings> _currentSkinSettings;
  bool _hasReward = false;
  bool _isWinAdded = false;  // to the saved progress
  bool _isCompleted = false;
  bool _isOffered = false;  // what it leads to
  int _availableAddProgress = 0;
  Task<> _completion;
};

}  // namespace game
