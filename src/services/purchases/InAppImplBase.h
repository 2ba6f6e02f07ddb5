#pragma once
#include "analytics/AnalyticsReports.h"
#include "services/purchases/LocalInAppProduct.h"

namespace game {

enum class PurchaseResult : int32_t { None = 0, Success = 1, Restore = 2, Failed = 3 };
ENUM(PurchaseResult, None, Success, Restore, Failed)
enum class InitializeResult : int32_t { None = 0, Success = 1, FailedWithRepeat = 2, Failed = 3 };
ENUM(InitializeResult, None, Success, FailedWithRepeat, Failed)

/// What the store says at the end of a purchase.
struct PurchaseFinishInfo {
  PurchaseResult Result = PurchaseResult::Failed;
  std::optional<AnalyticsPurchaseInfo> AnalyticsInfo;
  Ref<InAppInfo> Inapp;
};

/// How a subscription stands with the store.
struct SubscriptionState {
  bool IsActive = false;
  DateTime ExpirationDate;  // never, while it is not active
  TimeSpan Period;
};

/// A store, as the manager speaks to it. Each purchase ends with one report; a store may report others, too, that were
/// paid outside of this run.
class InAppImplBase : public Object {
 public:
  explicit InAppImplBase(InAppManager& manager);

  Event<const PurchaseFinishInfo&> OnPurchaseEvent;
  bool IsInitialized() const { return _isInitialized; }
  /// Before the store is initialized.
  virtual void InitializeProduct(LocalInAppProduct& product) = 0;
  virtual TimeSpan GetSubscriptionPeriod(const LocalInAppProduct& product) const = 0;
  virtual SubscriptionState GetSubscriptionState(const std::vector<std::string>& productIds) const = 0;
  /// Of what was paid or is owned without a purchase of this run. The player has the goods of the given payments.
  virtual void ReportPurchases(const std::vector<std::string>& given) = 0;
  /// The goods of this payment are saved. Unless that fails, it is not reported again.
  virtual bool FinishTransaction(const std::string& transactionId) = 0;
  /// Not without a network, and not twice.
  void TryInitialize(const Callback<InitializeResult>& callback);
  void Purchase(InAppInfo& info) { PurchaseImpl(info); }

  /// Now, or once it is initialized.
  void SubscribeInitialize(const Callback<>& callback);
  void UnSubscribeInitialize(const Callback<>& callback) { _onInitialized.Remove(callback); }

 protected:
  virtual void TryInitializeImpl() = 0;
  virtual void PurchaseImpl(InAppInfo& info) = 0;
  void InvokeInitializeCallback(InitializeResult result);
  void InvokePurchaseCallback(const PurchaseFinishInfo& finish);

  Ref<InAppManager> Manager;

 private:
  Event<> _onInitialized;
  Callback<InitializeResult> _initializeCallback;
  bool _isInitialized = false;
  bool _isInitializing = false;
};

}  // namespace game
