#pragma once
#include "resources/rewards/RewardSO.h"

namespace game {

class CommonRewardEntity;
struct CurrencyAnimationSpawnInfo;
struct RewardAnimationInfo;

/// May forbid a reward.
class RewardEntityExt : public Object {
  FIELDS(RewardEntityExt, Object)
 public:
  virtual bool CanCollect() const { return true; }
  virtual bool CanPlayAnimation() const { return true; }
  void Create(CommonRewardEntity& entity) {
    _entity = &entity;
    CreateImpl();
  }

 protected:
  virtual void CreateImpl() {}
  CommonRewardEntity* Entity() const { return _entity; }

 private:
  CommonRewardEntity* _entity = nullptr;  // which owns this
};
class SkipAnimationRewardsEntityExt : public RewardEntityExt {
  FIELDS(SkipAnimationRewardsEntityExt, RewardEntityExt)
 public:
  bool CanPlayAnimation() const override { return false; }
};
class SkipCollectRewardEntityExt : public RewardEntityExt {
  FIELDS(SkipCollectRewardEntityExt, RewardEntityExt)
 public:
  bool CanCollect() const override { return false; }
};

/// A reward with its amount, as it is handed around. In assets: ["rewards/Coins", 50].
class CommonRewardEntity : public Object {
 public:
  VALUE(CommonRewardEntity, _reward, _value)
  CommonRewardEntity() = default;
  CommonRewardEntity(RewardSO* reward, double value) : _reward(reward) { SetValue(value); }
  /// Listeners and extensions stay with the one that has them.
  CommonRewardEntity(const CommonRewardEntity& other) : CommonRewardEntity(other._reward, other._value) {}
  CommonRewardEntity& operator=(const CommonRewardEntity& other);

  Event<> OnValueChanged;
  Event<const ResourceChangeInfo&> OnStartCollect;
  Event<const RewardAnimationInfo&, const CurrencyAnimationSpawnInfo&> OnStartTryPlayAnimation;

  double Value() const { return _value; }
  /// Tells of it when it changes by more than a thousandth.
  void SetValue(double value);
  RewardSO* Reward() const { return _reward; }
  std::string ValueText() const { return _reward->TextForValue(_value); }
  std::string AnalyticsName() const { return _reward->AnalyticsName(); }
  const RewardUiInfo& UiInfo(const std::string& tag = "") const { return _reward->UiInfo(tag); }
  void AddExt(std::unique_ptr<RewardEntityExt> ext);

  bool CanCollect() const;
  bool CanPlayAnimation() const;
  void Collect(const ResourceChangeInfo& changeInfo);
  /// Views are told with the next change only.
  void CollectSilent(const ResourceChangeInfo& changeInfo);
  /// Asks nobody and tells nobody but the handler.
  void CollectWithMultiplier(double multiplier, const ResourceChangeInfo& changeInfo) const {
    _reward->CollectValue(_value * multiplier, changeInfo);
  }
  /// The player has it at once, if it is to be collected here. Icons fly to the counter, which shows it when the first
  /// one arrives. Without a counter all callbacks come at once.
  void TryPlayAnimation(const RewardAnimationInfo& animationInfo, const CurrencyAnimationSpawnInfo& spawnInfo);
  void RefreshHandler() const;
  void UnCollect(const ResourceChangeInfo& changeInfo) const { _reward->UnCollectValue(_value, changeInfo); }
  bool IsEquals(const CommonRewardEntity& other) const;

 private:
  Ref<RewardSO> _reward;
  double _value = 1;
  std::vector<std::unique_ptr<RewardEntityExt>> _exts;
};

}  // namespace game
