/*
 * Picks the offer that may come by itself and keeps the date on which its type last did so.
 * TryShowAnyOffer takes the best offer that passes CanShow, opens its popup and stores the date,
 * from which CanShow later measures the pause. Initialize has to run first, since it brings the
 * config and the saves.
 */
#include "meta/offers/OffersManager.h"

#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"

namespace game {

REGISTER(OfferConfig)
REGISTER(OffersManagerConfig)
REGISTER(OffersManagerSaveData)

bool OfferConfig::IsMainConditionsSuccess() const {
  return CommonConditionsUtils::IsConditionsSuccess(_mainConditions);
}

bool OfferConfig::CanShow() const {
  const CommonDateManager& clock = CommonDateManager::Instance();
  // Dates are kept by type, so two configs of one type share one pause.
  DateTime& shown = OffersManager::Instance().SaveData().LasOfferDate.GetValueSave(_type, DateTime());
  return (clock.Now() - clock.Past(shown)).TotalMinutes() >= _minutesBetweenShow && IsMainConditionsSuccess();
}

void OfferConfig::RememberShowDate(const DateTime& date) const {
  OffersManager::Instance().SaveData().LasOfferDate[_type] = date;
}

void OffersManagerSaveData::SaveMigrate() {
  for (const OfferType type :
       {OfferType::NoAds, OfferType::Subscription, OfferType::StarterPack, OfferType::SpecialSkin1,
        OfferType::SpecialSkin2, OfferType::SpecialSkin3, OfferType::SpecialSkin4, OfferType::SpecialSkin5,
        OfferType::SpecialPack1, OfferType::SpecialPack2, OfferType::SpecialPack3, OfferType::SpecialPack4,
        OfferType::SpecialPack5}) {
    const auto shown = EarlierStorage::Get("last_offer_date_" + ToText(type), DateTime());
    // A date already in the present save wins, as try_emplace does not overwrite.
    if (shown != DateTime()) LasOfferDate.try_emplace(type, shown);
  }
}

void OffersManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<OffersManagerConfig>();
  _saveData.Load();
}

OfferConfig* OffersManager::AvailableOffer() const {
  OfferConfig* best = nullptr;
  // Strictly greater, so with orders 5, 9, 9 the first 9 stays if it can show. CanShow comes last
  // and is asked just for offers that would win.
  for (const auto& offer : _config->Offers)
    if ((!best || offer->Order() > best->Order()) && offer->CanShow()) best = offer;
  return best;
}

void OffersManager::ShowOffer(OfferConfig& offer, bool shouldRememberOpenDate) {
  PopupBase* popup = ScreensManager::Instance().ShowPopup(offer.Popup());
  // No date is stored without a popup, so a failed showing does not start the pause.
  if (!popup) return;
  const Callback<> refresh(&offer, &OfferConfig::InvokeRefresh);
  popup->OnHide.Remove(refresh);  // it may be open already
  popup->OnHide.Add(refresh);
  if (shouldRememberOpenDate) offer.RememberShowDate(CommonDateManager::Instance().Now());
}

void OffersManager::TryShowAnyOffer() {
  if (OfferConfig* offer = _config ? AvailableOffer() : nullptr) ShowOffer(*offer, true);
}

}  // namespace game
