#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/values/ChangeableValue.h"
#include "services/purchases/InAppInfo.h"

namespace game {

class SubscriptionEntity;

/// Counts how often the reward of each cycle is due.
class CycleImpl : public Object {
  FIELDS(CycleImpl, Object)
 public:
  virtual int GetRewardsCount(const DateTime& /*startDate*/, const DateTime& /*currentDate*/) const { return 0; }
};
/// Once for each midnight.
class DailyMidnightCycleImpl : public CycleImpl {
  FIELDS(DailyMidnightCycleImpl, CycleImpl)
 public:
  int GetRewardsCount(const DateTime& startDate, const DateTime& currentDate) const override;
};
class CustomCycleImpl : public CycleImpl {
  FIELDS(CustomCycleImpl, CycleImpl, _timeBetweenCycles)
 public:
  int GetRewardsCount(const DateTime& startDate, const DateTime& currentDate) const override;

 private:
  TimeInfo _timeBetweenCycles;
};

/// Says what is taken back when a subscription ends, and may add to the entity.
class ConfigImpl : public Object {
  FIELDS(ConfigImpl, Object)
 public:
  virtual bool UnCollectPredicate(const CommonRewardEntity& /*reward*/) const { return false; }
  virtual void SetupEntity(SubscriptionEntity& /*entity*/) const {}
};
/// All but currencies.
class DefaultConfigImpl : public ConfigImpl {
  FIELDS(DefaultConfigImpl, ConfigImpl)
 public:
  bool UnCollectPredicate(const CommonRewardEntity& reward) const override;
};

/// One or more products that stand for the same thing, such as a club by the week and by the month.
class SubscriptionInappConfig : public Asset {
  FIELDS(SubscriptionInappConfig, Asset, Id, DuringReward, OneTimeReward, CycleReward, InApps, CycleImpl, Impl,
         RewardPopup)
 public:
  SubscriptionInappConfig();

  std::string Id;
  CommonRewardsListInfo DuringReward;   // had as long as it lasts; of no use to have from elsewhere, too
  CommonRewardsListInfo OneTimeReward;  // with each purchase
  CommonRewardsListInfo CycleReward;
  std::vector<Ref<InAppInfo>> InApps;
  Needed<game::CycleImpl> CycleImpl;
  Needed<ConfigImpl> Impl;
  ResourceAssetLink RewardPopup;

  SubscriptionEntity& Entity() const;
};

class SubscriptionEntitySaveData : public Object {
 public:
  VALUE(SubscriptionEntitySaveData, LastRewardDate, LastExpirationDate, ExpirationDate, IsActive)
  DateTime LastRewardDate;      // up to here each cycle is paid; never, before the first purchase
  DateTime LastExpirationDate;  // as last seen while it was active
  ChangeableValue<DateTime> ExpirationDate;
  ChangeableValue<bool> IsActive;
};

}  // namespace game
