/*
 * Shows at most one popup per call, the one with the highest Order among the offers whose wait is
 * over, and records the time under its type.
 */
#include "meta/OffersManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(OffersConfig)
REGISTER(OffersManagerSaveData)

void OffersManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<OffersConfig>();
  _saveData = CorvanelSave::Instance().GetData<OffersManagerSaveData>();
}

// Needs _saveData. With HoursBetween 24, an offer shown 23.5 hours ago is held back; one never
// shown passes at once.
bool OffersManager::CanShow(const OfferInfo& offer) const {
  const auto shown = _saveData->LasOfferDate.find(offer.Type);
  return shown == _saveData->LasOfferDate.end() ||
         (CommonDateManager::Instance().Now() - shown->second).TotalHours() >= offer.HoursBetween;
}

void OffersManager::TryShowAnyOffer() {
  if (!_config || !_saveData) return;
  OfferInfo* best = nullptr;
  // On a tie the earlier offer stays: Orders 5, 7, 7 pick the second.
  for (OfferInfo& offer : _config->Offers)
    if (CanShow(offer) && (!best || offer.Order > best->Order)) best = &offer;
  if (!best) return;
  ScreensManager::Instance().ShowPopup(best->Popup);
  _saveData->LasOfferDate[best->Type] = CommonDateManager::Instance().Now();
}

}  // namespace game
