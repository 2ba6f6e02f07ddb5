#pragma once
#include "core/utils/Decimal.h"
#include "services/purchases/InAppInfo.h"

namespace game {

class InAppManager;
struct CurrencyAnimationSpawnInfo;

struct PriceInfo {
  float Price = 0;
  std::string PriceString;  // always with a point
  bool IsPriceLoaded = false;
};

/// A product in this run of the game: with the store's price, once that is known, and with what it gives.
class LocalInAppProduct : public Object {
 public:
  LocalInAppProduct(InAppInfo& info, InAppManager& manager);

  Event<const PriceInfo&> OnPriceChanged;
  Event<LocalInAppProduct&, const ResourceChangeInfo&> OnPurchased;
  /// It may be possible to buy it now, or no longer.
  Event<LocalInAppProduct&> OnRefreshed;
  /// A further condition for what can be had once only.
  Function<bool(const LocalInAppProduct&)> AdditionalCanBought;

  InAppInfo& Info() const { return *_info; }
  const PriceInfo& Price() const { return _price; }
  bool IsInitialized() const { return _price.IsPriceLoaded; }
  const std::string& LocalizedTitle() const { return _localizedTitle; }
  bool CanBought() const;

  // By the store.
  void SetTitle(const std::string& title) { _localizedTitle = title; }
  void SetPrice(const Decimal& price, const std::string& localizedPrice);
  void Initialize();
  void Dispose();

  void Collect(const ResourceChangeInfo& changeInfo, const CurrencyAnimationSpawnInfo& flight) const;
  void InvokePurchased(const ResourceChangeInfo& changeInfo);
  void InvokeRefresh() { OnRefreshed(*this); }
  /// As prices write it: with a point and without groups.
  static std::string ToPriceFormat(float price);

 private:
  Ref<InAppInfo> _info;
  Ref<InAppManager> _manager;
  CommonRewardsList _rewards;
  std::vector<std::unique_ptr<EntityExt>> _exts;
  std::string _defaultPriceText;
  PriceInfo _price;
  std::string _localizedTitle;
};

}  // namespace game
