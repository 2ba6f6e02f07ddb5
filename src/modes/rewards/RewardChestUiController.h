#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "engine/loop/Task.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/ScreenComponentCaller.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace engine {
class Animator;
class Button;
class LayoutGroup;
class RectTransform;
}  // namespace engine

namespace game {

class RewardChestUiController;
class RewardView;
class SwitchableUiElementBase;
class TextUniversal;

enum class RewardPopupChestState : int32_t {
  None = 0,
  OpeningChest = 1,
  ShowRewards = 2,
  Collecting = 3,
  Collected = 4,
};

/// What follows when all rewards of a chest are shown: it is over.
class RewardChestUiImpl : public HostExt<RewardChestUiController> {
  FIELDS(RewardChestUiImpl, Object)
 public:
  virtual void RewardsShowFinish() {}
};
class DefaultRewardChestUiImpl : public RewardChestUiImpl {
  FIELDS(DefaultRewardChestUiImpl, RewardChestUiImpl)
 public:
  void RewardsShowFinish() override;
};
/// Waits until the player has seen enough.
class SkinRewardChestUiImpl : public RewardChestUiImpl {
  FIELDS(SkinRewardChestUiImpl, RewardChestUiImpl, _continueButton, _continueSwitcher)
 public:
  void RewardsShowFinish() override;

 protected:
  void InitializeImpl() override;

 private:
  Ref<Button> _continueButton;
  Ref<SwitchableUiElementBase> _continueSwitcher;
};

/// How the rewards come out of a chest.
class ChestRewardsImpl : public StagedHostExt<RewardChestUiController> {
  FIELDS(ChestRewardsImpl, Object)
 public:
  virtual const std::vector<Ref<RewardView>>& RewardsUi() const = 0;
  virtual void ProcessOpen() = 0;
  virtual void SkipShow() = 0;
};
/// They fly to their places one after another.
class AnimatedChestRewardsImpl : public ChestRewardsImpl {
  FIELDS(AnimatedChestRewardsImpl, ChestRewardsImpl, _delayBetweenRewardsShow, _rewardsLayout, _showRewardsPoint,
         _rewardsRoot, _rewardTag)
 public:
  const std::vector<Ref<RewardView>>& RewardsUi() const override { return _rewardsUi; }
  void ProcessOpen() override;
  void SkipShow() override;

 protected:
  void CreateImpl() override;
  void DisposeImpl() override;

 private:
  void CountDown();

  float _delayBetweenRewardsShow = 0.15f;
  Ref<LayoutGroup> _rewardsLayout;
  Ref<RectTransform> _showRewardsPoint;
  Ref<RectTransform> _rewardsRoot;
  std::string _rewardTag = "RewardPopup";

  int _rewardsLeft = 0;
  std::vector<Ref<RewardView>> _rewardsUi;
};

/// Adds to a chest.
class RewardChestUiExt : public HostExt<RewardChestUiController> {
  FIELDS(RewardChestUiExt, Object)
 public:
  virtual void ProcessOpen() {}
};
class RewardCountChestUiExt : public RewardChestUiExt {
  FIELDS(RewardCountChestUiExt, RewardChestUiExt, _countText, _countFormat, _zeroCountSwitcher)
 public:
  void SetCount(int count);

 private:
  Ref<TextUniversal> _countText;
  std::string _countFormat = "{0}";
  Ref<SwitchableUiElementBase> _zeroCountSwitcher;
};

/// A chest on the screen, from its fall to the last reward. It comes from a pool and is used again.
class RewardChestUiController : public Component {
  FIELDS(RewardChestUiController, Component, _openChestDuration, _shouldAwaitCollect, _animator, _skipRewardSwitcher,
         _openSwitcher, _canCloseSwitcher, _chestAppearAnimation, _chestOpenAnimation, _showFinishAnimation,
         _skipRewardButton, _openButton, _closeButton, _componentCaller, _impl, _rewardsImpl, _exts, _extsOverride1,
         _extsOverride2)
 public:
  static constexpr const char* ChestPurpose = "chest";
  static constexpr const char* OpenAnimationName = "Open";
  static constexpr const char* DisappearAnimationName = "Disappear";

  Event<> OnStartOpening;
  Event<> OnFinishCollect;
  Event<> OnCloseEvent;

  const ResourceChangeInfo& ChangeInfo() const { return _changeInfo; }
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  std::vector<CommonRewardEntity>& Rewards() const { return *_rewards; }
  RewardPopupChestState State() const { return _state; }
  template <class T>
  T* TryGetExt() const {
    return _currentExts.GetExt<T>();
  }

  void Initialize(std::vector<CommonRewardEntity>& rewards, bool canClose, ICanvasVisual& visualRoot);
  void Dispose();
  void Complete();
  void Skip();

  // For how the rewards come.
  void Disappear();
  void RewardsShown();

  void OnFieldsSet() override;
  void OnCreated() override;

 private:
  void AppearFinished();
  void Open();
  void ProcessOpen();
  void SkipClicked();
  void CloseClicked();
  void Switch(SwitchableUiElementBase* control, bool isOn) const;
  Task<> Collect();

  float _openChestDuration = 0.6f;
  bool _shouldAwaitCollect = false;
  Ref<Animator> _animator;
  Ref<SwitchableUiElementBase> _skipRewardSwitcher, _openSwitcher, _canCloseSwitcher;
  DynamicShowHideUiElementsSequence _chestAppearAnimation, _chestOpenAnimation, _showFinishAnimation;
  Ref<Button> _skipRewardButton, _openButton, _closeButton;
  ScreenComponentCaller _componentCaller;
  std::unique_ptr<RewardChestUiImpl> _impl;
  Needed<ChestRewardsImpl> _rewardsImpl;
  std::vector<std::unique_ptr<RewardChestUiExt>> _exts, _extsOverride1, _extsOverride2;

  ExtController<RewardChestUiExt> _currentExts{this};
  bool _isCreated = false;
  bool _isOpened = false;
  RewardPopupChestState _state = RewardPopupChestState::None;
  ResourceChangeInfo _changeInfo;
  Ref<ICanvasVisual> _visualRoot;
  std::vector<CommonRewardEntity>* _rewards = nullptr;  // of who shows it
  Listeners _heard;
  Task<> _openTimer;
};

}  // namespace game
