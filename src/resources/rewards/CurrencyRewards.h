/*
 * Turns an amount of a reward into a change at the handler that holds the resource.
 * `CustomizableRewardSO` adds and removes whatever `DataForAdd` makes of the amount, and
 * `CurrencyRewardSO` settles on the plain amount. A concrete currency then adds just its reward
 * type, while the dummy has a handler but passes nothing to it.
 */
#pragma once
#include "resources/currencies/Currencies.h"
#include "resources/currencies/StealthBarCurrencyHandler.h"
#include "resources/rewards/RewardSO.h"
#include "resources/rewards/RewardTypes.h"

namespace game {

/// Rewards that are currencies.
struct ICurrencyReward {
  virtual ~ICurrencyReward() = default;
  virtual ICurrencyHandler& CurrencyHandler() const = 0;
};

/// Base of the rewards that a handler holds; says what the handler gets for an amount.
template <class H, class D>
class CustomizableRewardSO : public RewardSO {
 public:
  // A derived reward can override this to use another `H` than the singleton; `BaseHandler`,
  // adding and removing all follow.
  virtual H& Handler() const { return H::Instance(); }
  IHandler* BaseHandler() const override { return &Handler(); }

 protected:
  virtual D DataForAdd(double value) const = 0;
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override {
    Handler().AddResource(DataForAdd(value), changeInfo);
  }
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override {
    // Uses the same `DataForAdd` as collecting, so it must give the same data for the same value,
    // or uncollecting would not take back what was given.
    Handler().RemoveResource(DataForAdd(value), changeInfo);
  }
};

template <class H>
class CurrencyRewardSO : public CustomizableRewardSO<H, double>, public ICurrencyReward {
 public:
  // `this->` is needed because the base depends on `H`, and a bare name would not be looked up
  // there.
  ICurrencyHandler& CurrencyHandler() const override { return this->Handler(); }

 protected:
  // 50 coins reach `AddResource` as 50.
  double DataForAdd(double value) const override { return value; }
};

class CoinsCurrencyReward : public CurrencyRewardSO<CoinsCurrencyHandler> {
  FIELDS(CoinsCurrencyReward, RewardSO)
 public:
  std::string RewardType() const override { return RewardTypes::CurrencyMain; }
};
class KeysCurrencyReward : public CurrencyRewardSO<KeysCurrencyHandler> {
  FIELDS(KeysCurrencyReward, RewardSO)
 public:
  std::string RewardType() const override { return RewardTypes::Key; }
};
class PremiumCurrencyRewardSO : public CurrencyRewardSO<PremiumMoneyHandler> {
  FIELDS(PremiumCurrencyRewardSO, RewardSO)
 public:
  std::string RewardType() const override { return RewardTypes::Premium; }
};

class StealthBarCurrencyReward : public CurrencyRewardSO<StealthBarCurrencyHandler> {
  FIELDS(StealthBarCurrencyReward, RewardSO)
 public:
  std::string RewardType() const override { return RewardTypes::StealthBar; }
};

/// Gives nothing, but has somebody who holds it.
class DummyRewardHandler : public Singleton<DummyRewardHandler>, public IHandler {};
class DummyReward : public RewardSO {
  FIELDS(DummyReward, RewardSO)
 public:
  std::string RewardType() const override { return ""; }
  // Not null, unlike the handler of the bundle rewards.
  IHandler* BaseHandler() const override { return &DummyRewardHandler::Instance(); }

 protected:
  void CollectValueImpl(double, const ResourceChangeInfo&) override {}
  void UnCollectValueImpl(double, const ResourceChangeInfo&) override {}
};

}  // namespace game
