#pragma once
#include "resources/currencies/CurrencyHandler.h"

namespace game {

class MainCurrencySaveData : public CurrencyHandlerSaveData {
  FIELDS(MainCurrencySaveData, CurrencyHandlerSaveData)
 public:
  void SaveMigrate() override;
};
class KeysCurrencySaveData : public CurrencyHandlerSaveData {
  FIELDS(KeysCurrencySaveData, CurrencyHandlerSaveData)
 public:
  void SaveMigrate() override;
};
class PremiumCurrencySaveData : public CurrencyHandlerSaveData {
  FIELDS(PremiumCurrencySaveData, CurrencyHandlerSaveData)
 public:
  void SaveMigrate() override;
};

/// The main currency.
class CoinsCurrencyHandler : public CurrencyHandler<CoinsCurrencyHandler> {
 protected:
  CurrencyHandlerSaveData* SaveDataImpl() const override;
  std::string DataConfigKey() const override { return "Coins"; }
};

/// They open chests.
class KeysCurrencyHandler : public CurrencyHandler<KeysCurrencyHandler> {
 protected:
  CurrencyHandlerSaveData* SaveDataImpl() const override;
  std::string DataConfigKey() const override { return "Keys"; }
};

class PremiumMoneyHandler : public CurrencyHandler<PremiumMoneyHandler> {
 public:
  static constexpr const char* DataKey = "Premium";

 protected:
  CurrencyHandlerSaveData* SaveDataImpl() const override;
  std::string DataConfigKey() const override { return DataKey; }
};

}  // namespace game
