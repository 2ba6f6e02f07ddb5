/*
 * Fills in the parts of a view that depend on an in-app product: plain texts, a switch about
 * adverts, a subscription's length and a higher price for comparison. The text and advert
 * extensions listen from ApplyInApp to UnApplyInApp, while the subscription one follows the view's
 * current product from its initialization on. What may change later is written once straight away
 * and again at each event, through the same method both times.
 */
#include "services/purchases/ui/InAppViewExts.h"

#include "core/utils/MathUtils.h"
#include "engine/text/Localization.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(TextInAppViewExt)
REGISTER(AnalyticsNameInAppViewExt)
REGISTER(IdInAppViewExt)
REGISTER(StoreNameInAppViewExt)
REGISTER(CanDisableAdInAppViewExt)
REGISTER(SubscriptionInAppViewExt)
REGISTER(InAppPriceOffsetComponent)

void TextInAppViewExt::ApplyInApp(LocalInAppProduct& product) {
  _heard.Hear(product.OnPriceChanged, this, &TextInAppViewExt::OnPriceChanged);
  Write(product);
}
void TextInAppViewExt::UnApplyInApp(LocalInAppProduct&) { _heard.End(); }
// The store's answer brings the title, too.
void TextInAppViewExt::OnPriceChanged(const PriceInfo&) {
  // The event brings only a price, so the product is taken from the view again; when there is none
  // by now, the text stays as it is.
  if (const LocalInAppProduct* product = View()->CurrentProduct.Value()) Write(*product);
}
void TextInAppViewExt::Write(const LocalInAppProduct& product) {
  if (_text) _text->SetPlainText(TextOf(product), true);
}

void CanDisableAdInAppViewExt::ApplyInApp(LocalInAppProduct&) {
  _heard.Hear(AdvertisementManager::Instance().OnAdsDisablingChanged, this, &CanDisableAdInAppViewExt::Refresh);
  Refresh();
}
void CanDisableAdInAppViewExt::UnApplyInApp(LocalInAppProduct&) { _heard.End(); }
void CanDisableAdInAppViewExt::Refresh() {
  const LocalInAppProduct* product = View()->CurrentProduct.Value();
  // InitializeImpl also comes here, when a product may not be set yet; the switch is then left
  // alone.
  if (product && _switchable)
    _switchable->SwitchActivity(product->Info().GetExtension<CanDisableAdInAppExt>() &&
                                !AdvertisementManager::Instance().IsAdsDisabled());
}

void SubscriptionInAppViewExt::InitializeImpl() {
  // The event tells only of changes, so a product that is already there has to be applied by hand.
  _heard.Hear(View()->CurrentProduct.OnValueChangedEvent, this, &SubscriptionInAppViewExt::ApplyProduct);
  ApplyProduct(View()->CurrentProduct.Value());
}
void SubscriptionInAppViewExt::ApplyProduct(LocalInAppProduct* product) {
  if (!product || !_durationText) return;
  const TimeSpan period = InAppManager::Instance().GetSubscriptionPeriod(*product);
  _durationText->SetText(_durationTextFormat, TimeSpanUtils::TimeToString(period, _durationFormat));
}

void InAppPriceOffsetComponent::Show() {
  _shown.Hear(_offerInAppButton->OnSetPrice, this, &InAppPriceOffsetComponent::ShowFullPrice);
  if (const LocalInAppProduct* product = _offerInAppButton->CurrentProduct.Value()) ShowFullPrice(product->Price());
}

// The store's text says where the currency stands, so only the number in it is replaced.
void InAppPriceOffsetComponent::ShowFullPrice(const PriceInfo& price) {
  // With the default 0.15 and a step of 1, a price of 9.99 gives 1.4985, which is rounded to 1, so
  // 10.99 is shown.
  const float full = price.Price + float(MathUtils::RoundToNearestDigit(price.Price * _priceOffsetPercent, _roundTo));
  std::string text = price.PriceString;
  const std::string number = LocalInAppProduct::ToPriceFormat(price.Price);
  // The first place where the price stands in this format is replaced; when it is not found, the
  // store's text goes on unchanged.
  if (const size_t at = text.find(number); at != text.npos)
    text.replace(at, number.size(), LocalInAppProduct::ToPriceFormat(full));
  _text->SetText(_fullPricePattern, Localization::WritePrice(text));
}

}  // namespace game
