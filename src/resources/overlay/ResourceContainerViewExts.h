#pragma once
#include "core/events/MulticallLocker.h"
#include "core/values/ChangeableValue.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/overlay/ResourceContainerView.h"
#include "resources/views/RewardSpawner.h"
#include "ui/ScreenComponentCaller.h"

namespace game {

class DynamicUiElementsSequence;
class SwitchableUiElementBase;

/// Drives the screen components within the widget.
class CallerResourceContainerViewExt : public ResourceContainerViewExt {
  FIELDS(CallerResourceContainerViewExt, ResourceContainerViewExt, _caller)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  ScreenComponentCaller _caller;
};

/// Makes a counter for each currency.
class CreateResourceContainerViewExt : public ResourceContainerViewExt, public IRewardsUiContainerView {
  FIELDS(CreateResourceContainerViewExt, ResourceContainerViewExt, _spawner)
 public:
  std::vector<RewardView*> RewardsUi() const override { return _spawner->RewardsUis(); }

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  Needed<RewardSpawner> _spawner;
};

/// Names counters that stand in the widget's template.
class LinkRewardsContainerVewExt : public ResourceContainerViewExt, public IRewardsUiContainerView {
  FIELDS(LinkRewardsContainerVewExt, ResourceContainerViewExt, _rewardViews)
 public:
  std::vector<RewardView*> RewardsUi() const override { return {_rewardViews.begin(), _rewardViews.end()}; }

 private:
  std::vector<Ref<RewardView>> _rewardViews;
};

/// Knows the bar's own widget, where this one is a guest.
class ParentContainerViewExt : public ResourceContainerViewExt {
  FIELDS(ParentContainerViewExt, ResourceContainerViewExt)
 public:
  Ref<ResourceContainerView> ParentContainer;
};

/// Shows the widget while enough of its currencies have something to show.
class MinCountSwitcherResContainerView : public ResourceContainerViewExt {
  FIELDS(MinCountSwitcherResContainerView, ResourceContainerViewExt, _switchable, _minCount)
 public:
  ChangeableValue<bool> IsActive;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Recount();

  Ref<SwitchableUiElementBase> _switchable;
  int _minCount = 0;

  std::vector<Ref<ConditionRewardUiInfo>> _conditionsExts;
};

/// Hides the bar's own counters of this widget's currencies while the widget is shown.
class EnabledMinSwitchResourceContainerViewExt : public ResourceContainerViewExt {
  FIELDS(EnabledMinSwitchResourceContainerViewExt, ResourceContainerViewExt, _key)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void RefreshParent();

  std::string _key = "guest";

  Ref<MinCountSwitcherResContainerView> _minExt;
  std::vector<Ref<RewardView>> _replaced;
};

/// Bounces the widget when an icon lands on one of its counters.
class RegisterRewardsAnimationContainerViewExt : public ResourceContainerViewExt {
  FIELDS(RegisterRewardsAnimationContainerViewExt, ResourceContainerViewExt, _interactMultiCall, _interactAnimation)
 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Bounce();

  MulticallInfo _interactMultiCall = MulticallInfo::Default();
  Ref<DynamicUiElementsSequence> _interactAnimation;
};

}  // namespace game
