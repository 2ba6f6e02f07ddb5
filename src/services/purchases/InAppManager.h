#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "core/values/IConditionController.h"
#include "engine/assets/Asset.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "services/purchases/InAppImplBase.h"
#include "services/purchases/subscriptions/SubscriptionEntity.h"

namespace game {

class InAppManagerConfig : public Asset {
  FIELDS(InAppManagerConfig, Asset, IsDebugLog, DebugPopup, Inapps, Subscriptions)
 public:
  bool IsDebugLog = false;
  ResourceAssetLink DebugPopup;
  std::vector<Ref<InAppInfo>> Inapps;
  std::vector<Ref<SubscriptionInappConfig>> Subscriptions;
};

class InAppManagerSaveData : public CorvanelSaveData {
  FIELDS(InAppManagerSaveData, CorvanelSaveData, PurchasedProducts, Subscriptions, LastPurchaseDate, OpenTransactions)
 public:
  std::vector<std::string> PurchasedProducts;  // each once, what can be used up included
  std::map<std::string, SubscriptionEntitySaveData> Subscriptions;
  DateTime LastPurchaseDate;
  /// Given, but the store may not know it yet: what it reports again is not given twice.
  std::vector<std::string> OpenTransactions;

  SubscriptionEntitySaveData& GetSubscription(const std::string& id) { return Subscriptions[id]; }
  void SaveMigrate() override;
};

/// One wish to buy, and who hears of its end.
struct PurchaseProductInfo {
  Callback<bool, InAppInfo*> Callback;              // once, whatever comes of it
  engine::Callback<> SuccessCallback;               // the rewards are there
  engine::Callback<InAppInfo&> PreSuccessCallback;  // it is paid, and nothing is given yet
  ResourceChangeInfo CollectInfo;
  CurrencyAnimationSpawnInfo Flight = CurrencyAnimationSpawnInfo::FromMiddleOfScreen();  // of the rewards
};

/// The game's side of purchases: what there is to buy, one purchase at a time, and what the player gets for it.
///
///   InAppManager::Instance().PurchaseProduct(*_coinsPack, {.Callback = {this, &Shop::OnBought}});
class InAppManager : public Singleton<InAppManager>, public IAnalyticsGlobalExt, public IConditionController {
 public:
  static constexpr const char* DebugTag = "========InAppManager: ";
  static constexpr const char* InAppKey = "inapps";
  static constexpr const char* RestoreCollectPlacement = "restore";

  Event<LocalInAppProduct&, const ResourceChangeInfo&> OnProductPurchased;

  /// In the order of the catalogue.
  const std::vector<std::unique_ptr<LocalInAppProduct>>& InApps() const { return _inApps; }
  /// None, with an error in the log, for an id that is not on sale.
  LocalInAppProduct* ProductById(const std::string& id) const;
  const std::map<std::string, std::unique_ptr<SubscriptionEntity>>& SubscriptionEntities() const {
    return _subscriptions;
  }
  SubscriptionEntity& SubscriptionByConfig(const SubscriptionInappConfig& config) const;
  InAppImplBase& Impl() const { return *_impl; }
  bool IsDebug() const { return _config && _config->IsDebugLog; }
  const std::vector<std::string>& PurchasedProducts() const { return _saveData->PurchasedProducts; }
  bool IsPurchased(const std::string& id) const;
  DateTime LastPurchaseDate() const { return _saveData->LastPurchaseDate; }
  /// How long a subscription lasts; nothing for other products.
  TimeSpan GetSubscriptionPeriod(const LocalInAppProduct& product) const;

  void PurchaseProduct(InAppInfo& product, const PurchaseProductInfo& info);
  /// Now, or once the store has answered for the first time.
  void SubscribeInitialize(const engine::Callback<>& callback) { _impl->SubscribeInitialize(callback); }
  void UnSubscribeInitialize(const engine::Callback<>& callback) { _impl->UnSubscribeInitialize(callback); }
  /// As soon as there is a network.
  void InitializePurchasing();
  void ShowDebugPopup();

  void FillGlobalParameters(AnalyticsParameters& parameters) override;
  void Initialize() override;

 private:
  void CreateProduct(InAppInfo& info);
  LocalInAppProduct* Find(const std::string& id) const;
  void OnStoreInitialized();
  void OnNetworkChanged(bool hasNetwork);
  void TryCompleteInitialize();
  void PurchaseFinish(const PurchaseFinishInfo& finish);
  /// `called` is none for what was paid outside of this run.
  void Grant(LocalInAppProduct& product, const PurchaseFinishInfo& finish, const PurchaseProductInfo* called);
  void EndPurchase(bool isSuccess, InAppInfo* info);
  /// The store forgets a payment only when nothing can take away any more what was given for it.
  Task<> FinishWhenKept(std::string transaction);
  void FinishTransaction(const std::string& id);

  template <class... A>
  void Debug(fmt::format_string<A...> text, A&&... values) const {
    if (IsDebug()) log::Info("{}{}", DebugTag, fmt::format(text, std::forward<A>(values)...));
  }

  Ref<InAppManagerConfig> _config;
  Saved<InAppManagerSaveData> _saveData;
  std::vector<std::unique_ptr<LocalInAppProduct>> _inApps;
  std::map<std::string, std::unique_ptr<SubscriptionEntity>> _subscriptions;
  std::unique_ptr<InAppImplBase> _impl;
  PurchaseProductInfo _running;
  static inline std::string _calledProduct;  // id, empty while nothing is bought; the store's dialog outlives a restart
};

}  // namespace game
