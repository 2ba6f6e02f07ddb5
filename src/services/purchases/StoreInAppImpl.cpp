#include "services/purchases/StoreInAppImpl.h"

#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"

namespace game {

StoreInAppImpl::StoreInAppImpl(InAppManager& manager) : InAppImplBase(manager) {
  StoreSdk::Instance().OnPurchased.Add(this, &StoreInAppImpl::OnPurchased);
}

LocalInAppProduct* StoreInAppImpl::Find(const std::string& id) const {
  for (const auto& product : _products)
    if (product && product->Info().PurchaseId() == id) return product;
  return nullptr;
}

Task<> StoreInAppImpl::Connect() {
  std::vector<std::string> ids;
  for (const auto& product : _products) ids.push_back(product->Info().PurchaseId());
  const std::optional<std::vector<StoreSdk::Product>> offers = co_await StoreSdk::Instance().Connect(ids);
  if (!offers || offers->empty()) {
    const bool isWorthAnother = offers && !_products.empty();
    InvokeInitializeCallback(isWorthAnother ? InitializeResult::FailedWithRepeat : InitializeResult::Failed);
    co_return;
  }
  for (const StoreSdk::Product& offer : *offers)
    if (LocalInAppProduct* product = Find(offer.id)) {
      product->SetTitle(offer.title);
      product->Info().InitializeForProduct(*product);
      product->Initialize();
      product->SetPrice(offer.price, offer.priceText);
    }
  InvokeInitializeCallback(InitializeResult::Success);
}

TimeSpan StoreInAppImpl::GetSubscriptionPeriod(const LocalInAppProduct& product) const {
  return StoreSdk::Instance().PeriodOf(product.Info().PurchaseId());
}

SubscriptionState StoreInAppImpl::GetSubscriptionState(const std::vector<std::string>& productIds) const {
  const StoreSdk::Subscription subscription = StoreSdk::Instance().SubscriptionOf(productIds);
  return {subscription.isActive, subscription.until, subscription.period};
}

void StoreInAppImpl::PurchaseImpl(InAppInfo& info) {
  ScreensManager::Instance().BlockUi(InAppManager::InAppKey);
  StoreSdk::Instance().Buy(info.PurchaseId(), info.ProductType == ProductType::Consumable ? StoreGoods::UsedUp
                                              : info.ProductType == ProductType::NonConsumable
                                                  ? StoreGoods::ForGood
                                                  : StoreGoods::Subscription);
}

void StoreInAppImpl::OnPurchased(const StoreSdk::Purchase& purchase) {
  using Outcome = StoreSdk::Outcome;
  PurchaseFinishInfo finish;
  if (const LocalInAppProduct* product = Find(purchase.product.id)) finish.Inapp = &product->Info();
  finish.Result = purchase.outcome == Outcome::Paid           ? PurchaseResult::Success
                  : purchase.outcome == Outcome::AlreadyOwned ? PurchaseResult::Restore
                                                              : PurchaseResult::Failed;
  if (finish.Result == PurchaseResult::Success) {
    if (finish.Inapp) finish.Inapp->NotifyPurchase(purchase.product);
    AnalyticsPurchaseInfo& report = finish.AnalyticsInfo.emplace();
    report.ProductId = purchase.product.id;
    report.Currency = purchase.product.currency;
    report.LocalizedPrice = purchase.product.price;
    report.Quantity = 1;
    report.Source = "in_game";
    report.TransactionId = purchase.transactionId;
  }
  InvokePurchaseCallback(finish);
}

}  // namespace game
