#pragma once
#include "analytics/IAnalyticsGlobalExt.h"
#include "core/collections/ListUtills.h"
#include "core/save/CorvanelSaveData.h"
#include "core/utils/MathUtils.h"
#include "core/values/IConditionController.h"
#include "engine/assets/Asset.h"
#include "resources/ResourceHandler.h"
#include "resources/SpendInfo.h"

namespace game {

class RewardSO;
struct ICurrencyReward;

/// Further settings of one currency.
class CurrencyDataExt : public Object {
  FIELDS(CurrencyDataExt, Object)
};

class CurrencyDataConfig : public Asset {
  FIELDS(CurrencyDataConfig, Asset, defaultValue, DefaultReward, MarketingName, AnalyticsBalanceType,
         ChangeAnalyticsName, BalanceAnalyticsName, _exts)
 public:
  float defaultValue = 0;  // of a new player
  Ref<RewardSO> DefaultReward;
  std::string MarketingName;
  AnalyticsNumberParseType AnalyticsBalanceType = AnalyticsNumberParseType::ToInt;
  std::string ChangeAnalyticsName;   // the event of every change; empty for none
  std::string BalanceAnalyticsName;  // under which every event tells the balance; empty for none

  /// None when that is no currency.
  ICurrencyReward* CurrencyDefaultReward() const;
  template <class T>
  T* TryGetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }

 private:
  std::vector<std::unique_ptr<CurrencyDataExt>> _exts;
};

/// Base of what is saved of the currencies: one class each.
class CurrencyHandlerSaveData : public CorvanelSaveData {
  FIELDS(CurrencyHandlerSaveData, CorvanelSaveData, Balance)
 public:
  double Balance = -1;  // below 0: none was set yet

  virtual ~CurrencyHandlerSaveData() = 0;

 protected:
  /// What the game kept before it had save classes. Below 0 when there was nothing; 0 when nobody can read it.
  static double LoadOldData(std::string_view key);
};

struct CurrencyUpdateData {
  double newBalance = 0;
  double oldBalance = 0;  // when views were last told
  bool isForce = false;
};

/// An amount of something that the player can get and pay with.
struct ICurrencyHandler : IResourceHandler<double>, ISpendImplementation, IAnalyticsGlobalExt, IConditionController {
  virtual Event<const CurrencyUpdateData&>& UpdateBalance() = 0;
  /// The same, for whoever asks for the balance himself.
  virtual Event<>& OnUpdateBalanceEvent() = 0;
  virtual double Balance() const = 0;
  virtual CurrencyDataConfig* CurrencyData() const = 0;
  virtual std::string MarketingName() const = 0;
  virtual std::string AnalyticsName() const = 0;
  /// The next change is told as one from here.
  virtual void RememberBalance() = 0;
};

}  // namespace game
