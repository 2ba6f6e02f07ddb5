#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/ICanvasVisual.h"

namespace game {

class ResourceContainerView;
class RewardView;

/// Adds a behaviour to a widget of resources, from its binding to its end.
class ResourceContainerViewExt : public HostExt<ResourceContainerView> {
  FIELDS(ResourceContainerViewExt, Object)
 public:
  ResourceContainerView& ContainerView() const { return *Host(); }
};

/// An extension that has the widget's counters.
struct IRewardsUiContainerView {
  virtual ~IRewardsUiContainerView() = default;
  virtual std::vector<RewardView*> RewardsUi() const = 0;
};

/// A widget that shows what the player has of some currencies. What it does with them is up to its extensions.
class ResourceContainerView : public Component {
  FIELDS(ResourceContainerView, Component, _ext1, _ext2, _ext3)
 public:
  ExtController<ResourceContainerViewExt>& Exts() { return _exts; }
  /// The screen or popup that it belongs to.
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  const std::vector<RewardSO*>& Rewards() const { return _rewards; }
  /// One of each, without an amount.
  std::vector<CommonRewardEntity*> RewardsEntities() const;
  bool Shows(const RewardSO* reward) const {
    return std::find(_rewards.begin(), _rewards.end(), reward) != _rewards.end();
  }

  void TryCreate();
  void Initialize(const std::vector<RewardSO*>& rewards, ICanvasVisual* visualRoot);
  void Dispose();

 private:
  std::vector<std::unique_ptr<ResourceContainerViewExt>> _ext1;
  std::vector<std::unique_ptr<ResourceContainerViewExt>> _ext2;
  std::vector<std::unique_ptr<ResourceContainerViewExt>> _ext3;

  ExtController<ResourceContainerViewExt> _exts{this};
  bool _isCreated = false;
  Ref<ICanvasVisual> _visualRoot;
  std::vector<RewardSO*> _rewards;
  std::vector<std::unique_ptr<CommonRewardEntity>> _rewardsEntities;
};

}  // namespace game
