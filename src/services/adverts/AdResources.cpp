/*
 * Connects rewards, payments and currency saves to adverts. The no-ads reward flips a saved switch
 * in the advertisement manager, and paying by advert goes through that manager as the spend
 * implementation.
 */
#include "services/adverts/AdResources.h"

#include "core/save/CorvanelSave.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(NoAdsReward)
REGISTER(SpendForAdSettings)
REGISTER(AdSkipCurrencySaveData)
REGISTER(AdSkipReward)

void NoAdsReward::CollectValueImpl(double, const ResourceChangeInfo&) {
  // The amount is ignored because this is a switch, not a counter: collecting twice and taking
  // back once leaves this key off.
  AdvertisementManager::Instance().SwitchAdsDisableWithSave(AdvertisementManager::CommonKey, true);
}
void NoAdsReward::UnCollectValueImpl(double, const ResourceChangeInfo&) {
  AdvertisementManager::Instance().SwitchAdsDisableWithSave(AdvertisementManager::CommonKey, false);
}

ISpendImplementation& SpendForAdSettings::DefaultImplementation() { return AdvertisementManager::Instance(); }
void SpendForAdSettings::TrySpendValue(SpendInfo spendInfo) {
  std::string& placement = AdvertisementManager::Instance().NextVideoPlacement;
  // Set before the spend, because the manager's TrySpendValue reads NextVideoPlacement when it is
  // called. ShowVideo takes its own copy, so clearing the field afterwards does not touch a video
  // already asked for.
  placement = _placement;
  SpendSettingsBase::TrySpendValue(spendInfo);
  placement.clear();  // the next video is for something else
}

CurrencyHandlerSaveData* AdSkipHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<AdSkipCurrencySaveData>();
}

}  // namespace game
