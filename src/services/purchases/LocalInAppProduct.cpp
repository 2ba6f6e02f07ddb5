#include "services/purchases/LocalInAppProduct.h"

#include "core/utils/TextFormat.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"

namespace game {

REGISTER(InAppExtBase)
REGISTER(InAppInfo)
REGISTER(CanDisableAdInAppExt)
REGISTER(SubscriptionInAppExt)

namespace {

class CanDisableAdInAppEntity : public EntityExt {
 public:
  explicit CanDisableAdInAppEntity(std::string key) : _key(std::move(key)) {}
  void Purchased() override { AdvertisementManager::Instance().SwitchAdsDisableWithSave(_key, true); }

 private:
  std::string _key;
};

}  // namespace

std::unique_ptr<EntityExt> CanDisableAdInAppExt::CreateNewExt() const {
  return std::make_unique<CanDisableAdInAppEntity>(Key);
}

void InAppInfo::OnLoaded() {
  if (PurchaseId().empty()) throw std::runtime_error("the store needs an id for this product");
  if (InappType.empty() && Rewards.Rewards.empty())
    throw std::runtime_error("without rewards a product needs an \"inappType\"");
}

std::string InAppInfo::InappTypeString() const {
  return InappType.empty() ? Rewards.Rewards.front().Reward()->RewardType() : InappType;
}

LocalInAppProduct::LocalInAppProduct(InAppInfo& info, InAppManager& manager)
    : _info(&info),
      _manager(&manager),
      _rewards(info.Rewards),
      _defaultPriceText("$" + ToPriceFormat(info.DefaultPrice)) {
  for (const auto& ext : info.Extensions)
    if (const auto* creator = dynamic_cast<ICreateEntityExt*>(ext.get())) _exts.push_back(creator->CreateNewExt());
  for (const auto& ext : _exts) ext->Create(*this);
  SetPrice(Decimal::Of(info.DefaultPrice), "");
}

std::string LocalInAppProduct::ToPriceFormat(float price) { return ToText(price); }

void LocalInAppProduct::SetPrice(const Decimal& price, const std::string& localizedPrice) {
  _price.Price = float(price.ToDouble());
  _price.PriceString = localizedPrice.empty() ? _defaultPriceText : localizedPrice;
  std::replace(_price.PriceString.begin(), _price.PriceString.end(), ',', '.');
  if (_manager->IsDebug())
    log::Info("{}SetPrice. ID:{} {}.", InAppManager::DebugTag, _info->PurchaseId(), _price.PriceString);
  OnPriceChanged(_price);
}

void LocalInAppProduct::Initialize() {
  _rewards.Initialize();
  for (const auto& ext : _exts) ext->Initialize();
  _price.IsPriceLoaded = true;
  OnPriceChanged(_price);
}

void LocalInAppProduct::Dispose() {
  _rewards.Dispose();
  for (const auto& ext : _exts) ext->Dispose();
}

bool LocalInAppProduct::CanBought() const {
  if (_info->ProductType == ProductType::Consumable) return true;
  if (AdditionalCanBought && !AdditionalCanBought(*this)) return false;
  return _info->ProductType == ProductType::Subscription || !_manager->IsPurchased(_info->PurchaseId());
}

void LocalInAppProduct::Collect(const ResourceChangeInfo& changeInfo, const CurrencyAnimationSpawnInfo& flight) const {
  _rewards.TryPlayAnimation({RewardCollectType::Immediate, changeInfo}, flight);
}

void LocalInAppProduct::InvokePurchased(const ResourceChangeInfo& changeInfo) {
  OnPurchased(*this, changeInfo);
  for (const auto& ext : _exts) ext->Purchased();
  InvokeRefresh();
}

}  // namespace game
