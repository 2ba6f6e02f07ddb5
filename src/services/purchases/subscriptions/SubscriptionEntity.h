#pragma once
#include "core/events/Listeners.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/IConditionController.h"
#include "services/purchases/InAppImplBase.h"
#include "services/purchases/subscriptions/SubscriptionInappConfig.h"

namespace game {

/// Adds to a subscription for as long as the game runs. A `ConfigImpl` brings it.
class SubscriptionEntityExt : public StagedHostExt<SubscriptionEntity> {
 public:
  SubscriptionEntity* Entity() const { return Host(); }
};

/// What the player gets for a subscription: something with each purchase, something as long as it lasts, and something
/// each cycle, which a popup hands out.
class SubscriptionEntity : public Object, public IConditionController {
 public:
  static constexpr const char* DebugTag = "======SubscriptionManager: ";
  static constexpr const char* InitializePurpose = "subscription_initialize";
  static constexpr const char* UnCollectPurpose = "subscription_finish";

  SubscriptionEntity(SubscriptionInappConfig& config, SubscriptionEntitySaveData& saveData, InAppManager& manager);

  Event<SubscriptionEntity&> IsActiveChanged;

  InAppManager& Manager() const;
  SubscriptionInappConfig& Config() const { return *_config; }
  const SubscriptionEntitySaveData& SaveData() const { return *_saveData; }
  const std::vector<Ref<LocalInAppProduct>>& Products() const { return _products; }
  ChangeableValue<bool>& IsActive() const { return _saveData->IsActive; }
  bool CanBought() const { return !IsActive().Value(); }

  /// Once the store has answered.
  void Initialize();
  void Dispose();
  void AddExt(std::unique_ptr<SubscriptionEntityExt> ext);

  /// Shows what is due, and ends when the player has taken it; at once when nothing is.
  Task<> TryShowRewardCoroutine();

 private:
  void ApplyState();
  void WatchEnd();
  void OnPause(bool isPaused);
  void OnActiveChanged(bool isActive);
  void ProductPurchased(LocalInAppProduct& product, const ResourceChangeInfo& changeInfo);
  bool CanBoughtPredicate(const LocalInAppProduct&) const { return CanBought(); }
  void RefreshProducts() const;
  void Claim(DateTime until);

  template <class... A>
  void Debug(fmt::format_string<A...> text, A&&... values) const;

  Ref<InAppManager> _manager;
  Ref<SubscriptionInappConfig> _config;
  Ref<SubscriptionEntitySaveData> _saveData;
  CommonRewardsList _duringRewards;
  CommonRewardsList _oneTimeRewards;
  ResourceChangeInfo _collectInfo;
  Listeners _heard;
  SubscriptionState _state;
  std::vector<Ref<LocalInAppProduct>> _products;
  std::vector<std::string> _productIds;
  std::vector<std::unique_ptr<SubscriptionEntityExt>> _ownExts;
  ExtController<SubscriptionEntityExt> _exts{this};
};

}  // namespace game
