#pragma once
#include "core/collections/ListUtills.h"
#include "core/config/MultiPlatformInfo.h"
#include "core/time/TimeInfo.h"
#include "engine/assets/Asset.h"
#include "resources/rewards/CommonRewardsList.h"
#include "standins/store/StoreSdk.h"

namespace game {

class LocalInAppProduct;

enum class ProductType : int32_t { Consumable = 0, NonConsumable = 1, Subscription = 2 };
ENUM(ProductType, Consumable, NonConsumable, Subscription)

/// What a definition says beyond the common.
class InAppExtBase : public Object {
  FIELDS(InAppExtBase, Object)
};

/// What a product does beyond giving its rewards. It lives with the product.
class EntityExt : public Object {
 public:
  void Create(LocalInAppProduct& inApp) {
    InApp = &inApp;
    CreateImpl();
  }
  void Initialize() { InitializeImpl(); }
  void Dispose() { DisposeImpl(); }
  virtual void Purchased() {}

 protected:
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  LocalInAppProduct* InApp = nullptr;  // which owns this
};

/// An extension of a definition that gives each product one of its own.
struct ICreateEntityExt {
  virtual ~ICreateEntityExt() = default;
  virtual std::unique_ptr<EntityExt> CreateNewExt() const = 0;
};

/// A product on sale, as configured.
class InAppInfo : public Asset {
  FIELDS(InAppInfo, Asset, ProductType, PurchaseIdMultiplatformInfo, DefaultPrice, Rewards, InappType, _analyticsName,
         IsSupported, Extensions)
 public:
  game::ProductType ProductType = game::ProductType::Consumable;
  MultiPlatformStringInfo PurchaseIdMultiplatformInfo;
  float DefaultPrice = 0;  // until the store's is there
  CommonRewardsListInfo Rewards;
  std::string InappType;
  MultiPlatformInfo<bool> IsSupported{true, true};
  std::vector<std::unique_ptr<InAppExtBase>> Extensions;

  /// By which the store knows it.
  const std::string& PurchaseId() const { return PurchaseIdMultiplatformInfo.Value(); }
  const std::string& AnalyticsName() const { return _analyticsName.empty() ? PurchaseId() : _analyticsName; }
  std::string InappTypeString() const;
  const CommonRewardEntity& FirstReward() const { return Rewards.Rewards.front(); }
  const CommonRewardEntity& LastReward() const { return Rewards.Rewards.back(); }
  template <class T>
  T* GetExtension() const {
    return ListUtills::GetTElement<T>(Extensions);
  }

  // For products that do more. The store has answered for it; it was paid.
  virtual void InitializeForProduct(LocalInAppProduct& /*product*/) {}
  virtual void NotifyPurchase(const StoreSdk::Product& /*product*/) {}

  void OnLoaded() override;

 private:
  std::string _analyticsName;
};

/// Whoever buys it sees no more adverts.
class CanDisableAdInAppExt : public InAppExtBase, public ICreateEntityExt {
  FIELDS(CanDisableAdInAppExt, InAppExtBase, Key)
 public:
  std::string Key;
  std::unique_ptr<EntityExt> CreateNewExt() const override;
};

/// How long a subscription lasts when the store does not say.
class SubscriptionInAppExt : public InAppExtBase {
  FIELDS(SubscriptionInAppExt, InAppExtBase, DefaultPeriod)
 public:
  TimeInfo DefaultPeriod;
};

}  // namespace game
