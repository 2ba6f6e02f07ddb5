#pragma once
#include "core/values/ChangeableValueObject.h"
#include "resources/currencies/CurrencyHandler.h"

namespace game {

/// From this balance on the currency looks as for this tag.
class StealthBarCurrencyDataExt : public CurrencyDataExt {
  FIELDS(StealthBarCurrencyDataExt, CurrencyDataExt, _overrideBalance, _overrideRewardTag)
 public:
  int OverrideBalance() const { return _overrideBalance; }
  const std::string& OverrideRewardTag() const { return _overrideRewardTag; }

 private:
  int32_t _overrideBalance = 0;
  std::string _overrideRewardTag;
};

class StealthBarCurrencySaveData : public CurrencyHandlerSaveData {
  FIELDS(StealthBarCurrencySaveData, CurrencyHandlerSaveData)
 public:
  /// Each event empties it, and what fills it stands with the levels, too.
  bool ChangesByItself() const override { return true; }
};

/// Fills the bar of the stealth event.
class StealthBarCurrencyHandler : public CurrencyHandler<StealthBarCurrencyHandler> {
 public:
  /// Of its present look; empty for the usual one.
  ChangeableValueObject<std::string> CurrencyTag;

 protected:
  CurrencyHandlerSaveData* SaveDataImpl() const override;
  std::string DataConfigKey() const override { return "StealthBar"; }
  void RefreshHandlerImpl() override;
};

}  // namespace game
