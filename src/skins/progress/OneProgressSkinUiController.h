#pragma once
#include "engine/tween/Tween.h"
#include "feedback/HapticManager.h"
#include "skins/progress/ProgressSkinSettings.h"
#include "ui/IScreenComponent.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class CommonProgressSkinScreen;
class OneProgressSkinHandlerExt;
class SkinRewardEntity;

/// A bar towards the next skin, for screens that lead the player through it step by step: first `AddProgress`, then,
/// when it is full, `ShowProgress`.
class OneProgressSkinUiController : public Component, public IScreenComponent {
  FIELDS(OneProgressSkinUiController, Component, _progressImage, _inverseProgressImage, _rewardImage, _progressText,
         _newSkinText, _illustrationImage, _completeSkinProgressImpact, _completedProgressSwitcher,
         _completedProgressSwitchableUiElement, _addProgressButton, _addSkinButton, _skipButton, _isAutomaticControl,
         _animationDelayToFill, _animationFillTime, _emptyRewardSwitcher, _progressSkinScreen, _infoSkinScreenSettings,
         _infos)
 public:
  Event<> OnShowProgressScreen;
  Event<> OnProgressScreenCompleted;  // for those who have asked since the last time
  Event<> OnCompleteFilling;

  ProgressSkinSettings* CurrentSkinScreenSetting();
  bool IsCompleted() const { return _isCompleted; }
  bool IsCollected() const { return _isCollected; }
  float TargetFillAmount() const { return _targetFillAmount; }
  bool IsTargetCompleted() const { return IsSame(_targetFillAmount, 1); }
  /// The next win fills it.
  bool IsNextFillIsFinal();
  ISkinReward* Reward() const;

  virtual void ShowProgress(const Callback<>& callback);
  virtual void AddProgress();
  virtual void Refresh();
  void CollectReward();
  void SkipReward();

  void Show() override;
  void Hide() override;

 protected:
  virtual void InvokeCompleteEvent() { OnProgressScreenCompleted.RaiseOnce(); }
  virtual void InvokeShowEvent() { _showCallback(); }

 private:
  static bool IsSame(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), 1.f); }
  void RefreshWithAnimation();
  void Fill();
  void SetFill(float fill);
  void ShowPercent(int percent);
  void WatchForProgress();
  void WatchForSkin();
  void Skip();

  Ref<Image> _progressImage;
  Ref<Image> _inverseProgressImage;
  Ref<Image> _rewardImage;
  Ref<TextUniversal> _progressText;
  Ref<TextUniversal> _newSkinText;
  Ref<ImageUniversal> _illustrationImage;
  ImpactFeedback _completeSkinProgressImpact = ImpactFeedback::Medium;
  ObjectsSwitcher _completedProgressSwitcher;
  Ref<SwitchableUiElementBase> _completedProgressSwitchableUiElement;
  Ref<Button> _addProgressButton;
  Ref<Button> _addSkinButton;
  Ref<Button> _skipButton;
  bool _isAutomaticControl = false;
  float _animationDelayToFill = 1;  // real seconds, as the other one
  float _animationFillTime = 1;
  ObjectsSwitcher _emptyRewardSwitcher;               // on while there is nothing to earn
  Ref<CommonProgressSkinScreen> _progressSkinScreen;  // a template; without one the bar itself offers the skin
  std::vector<CurrentSkinScreenSettings> _infoSkinScreenSettings;
  std::vector<ProgressSkinInfo> _infos;

  Ref<OneProgressSkinHandlerExt> _oneProgress;
  Ref<SkinRewardEntity> _skin;
  Ref<ProgressSkinSettings> _currentSkinSettings;
  bool _isCompleted = false;
  bool _isCollected = false;
  float _targetFillAmount = 0;
  Task<> _pendingFill;
  Tween _fillTween;
  Callback<> _showCallback;
};

}  // namespace game
