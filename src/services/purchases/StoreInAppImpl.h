#pragma once
#include "services/purchases/InAppImplBase.h"
#include "standins/store/StoreSdk.h"

namespace game {

/// The platform's billing as the manager's store.
class StoreInAppImpl : public InAppImplBase {
 public:
  explicit StoreInAppImpl(InAppManager& manager);
  void InitializeProduct(LocalInAppProduct& product) override { _products.emplace_back(&product); }
  TimeSpan GetSubscriptionPeriod(const LocalInAppProduct& product) const override;
  SubscriptionState GetSubscriptionState(const std::vector<std::string>& productIds) const override;
  void ReportPurchases(const std::vector<std::string>& given) override { StoreSdk::Instance().ReportPurchases(given); }
  bool FinishTransaction(const std::string& transactionId) override {
    return StoreSdk::Instance().Finish(transactionId);
  }

 protected:
  void TryInitializeImpl() override { Connect(); }
  void PurchaseImpl(InAppInfo& info) override;

 private:
  Task<> Connect();
  void OnPurchased(const StoreSdk::Purchase& purchase);
  LocalInAppProduct* Find(const std::string& id) const;

  std::vector<Ref<LocalInAppProduct>> _products;
};

}  // namespace game
