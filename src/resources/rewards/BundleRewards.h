#pragma once
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

/// Several rewards in one; or, for who asks for `Reward`, one of them.
class GroupRewardSO : public RewardSO {
  FIELDS(GroupRewardSO, RewardSO, _shouldRememberReward, _rewards, _groupId)
 public:
  std::string RewardType() const override { return ""; }
  IHandler* BaseHandler() const override { return nullptr; }
  std::vector<CommonRewardEntity>& Rewards() { return _rewards; }
  /// By chance; or, if it is to be remembered, the same until the player has it. None when there is nothing to get.
  CommonRewardEntity* Reward();

 protected:
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;

 private:
  bool _shouldRememberReward = false;
  std::vector<CommonRewardEntity> _rewards;
  std::string _groupId;
};

/// One of several rewards, which counts as that one.
class ListRewardSO : public RewardSO {
  FIELDS(ListRewardSO, RewardSO, _rewards, _defaultReward, _isRandom)
 public:
  std::string RewardType() const override { return Has() ? _currentReward->Reward()->RewardType() : ""; }
  IHandler* BaseHandler() const override { return nullptr; }
  bool CanCollect() const override { return Has() && _currentReward->Reward()->CanCollect(); }
  std::string TextForValue(double value) const override {
    return Has() ? _currentReward->Reward()->TextForValue(value) : RewardSO::TextForValue(value);
  }
  float RewardWeight() const override { return Has() ? _currentReward->Reward()->RewardWeight() : 0; }
  std::string Id() const override { return Has() ? _currentReward->Reward()->Id() : ""; }

  /// None when there is nothing to get.
  const CommonRewardEntity* Reward() const { return Has() ? _currentReward : nullptr; }
  /// Chooses anew: the first that the player can get, or any of these.
  void RefreshReward() const;
  const CommonRewardEntity* GetRewardForId(std::string_view id) const;

 protected:
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;

 private:
  bool Has() const;

  std::vector<CommonRewardEntity> _rewards;
  CommonRewardEntity _defaultReward;
  bool _isRandom = false;
  mutable const CommonRewardEntity* _currentReward = nullptr;  // one of those above
};

}  // namespace game
