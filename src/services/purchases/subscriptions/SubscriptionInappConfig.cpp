#include "services/purchases/subscriptions/SubscriptionInappConfig.h"

#include "resources/rewards/CurrencyRewards.h"
#include "services/purchases/InAppManager.h"

namespace game {

REGISTER(CycleImpl)
REGISTER(DailyMidnightCycleImpl)
REGISTER(CustomCycleImpl)
REGISTER(ConfigImpl)
REGISTER(DefaultConfigImpl)
REGISTER(SubscriptionInappConfig)

int DailyMidnightCycleImpl::GetRewardsCount(const DateTime& startDate, const DateTime& currentDate) const {
  return std::max((currentDate.Date() - startDate.Date()).Days(), 0);
}

int CustomCycleImpl::GetRewardsCount(const DateTime& startDate, const DateTime& currentDate) const {
  const int64_t cycle = _timeBetweenCycles.Time().Ticks();
  return cycle > 0 ? int((currentDate - startDate).Ticks() / cycle) : 0;
}

bool DefaultConfigImpl::UnCollectPredicate(const CommonRewardEntity& reward) const {
  return !dynamic_cast<const ICurrencyReward*>(reward.Reward());
}

SubscriptionInappConfig::SubscriptionInappConfig()
    : CycleImpl(std::make_unique<DailyMidnightCycleImpl>()), Impl(std::make_unique<DefaultConfigImpl>()) {}

SubscriptionEntity& SubscriptionInappConfig::Entity() const {
  return InAppManager::Instance().SubscriptionByConfig(*this);
}

}  // namespace game
