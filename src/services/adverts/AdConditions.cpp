/*
 * Answers the advert conditions by asking the advertisement manager for its current state at each
 * check. Nothing is cached here, so the result is as fresh as the manager's own values.
 */
#include "services/adverts/AdConditions.h"

#include "core/time/CommonDateManager.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(AdsDisabledCondition)
REGISTER(LastVidoeAdShowCondition)
REGISTER(TotalInterShowCount)

IConditionController* AdsDisabledCondition::ConditionController() const { return &AdvertisementManager::Instance(); }
bool AdsDisabledCondition::IsSuccessImpl() const { return AdvertisementManager::Instance().IsAdsDisabled(); }

bool LastVidoeAdShowCondition::IsSuccessImpl() const {
  // Strictly more: when exactly _minTime has gone by, the condition still fails.
  return CommonDateManager::Instance().Now() - AdvertisementManager::Instance().LastShowRewardDate() > _minTime.Time();
}

IConditionController* TotalInterShowCount::ConditionController() const { return &AdvertisementManager::Instance(); }
bool TotalInterShowCount::IsSuccessImpl() const {
  // Reaching the count is enough: with _minCount 3, a count of 2 fails and 3 passes.
  return AdvertisementManager::Instance().InterShowsCount() >= _minCount;
}

}  // namespace game
