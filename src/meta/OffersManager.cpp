#include "meta/OffersManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/loop/CommonDateManager.h"
#include "core/save/CorvanelSave.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(OffersConfig)
REGISTER(OffersSaveData)

void OffersManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<OffersConfig>();
  _saveData = CorvanelSave::Instance().GetData<OffersSaveData>();
}

bool OffersManager::CanShow(const OfferInfo& offer) const {
  const auto shown = _saveData->ShowDates.find(offer.Id);
  return shown == _saveData->ShowDates.end() ||
         (CommonDateManager::Instance().Now() - shown->second).TotalHours() >= offer.HoursBetween;
}

void OffersManager::TryShowAnyOffer() {
  if (!_config || !_saveData) return;
  OfferInfo* best = nullptr;
  for (OfferInfo& offer : _config->Offers)
    if (CanShow(offer) && (!best || offer.Order > best->Order)) best = &offer;
  if (!best) return;
  ScreensManager::Instance().ShowPopup(best->Popup);
  _saveData->ShowDates[best->Id] = CommonDateManager::Instance().Now();
}

}  // namespace game
