#include "resources/currencies/Currencies.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(MainCurrencySaveData)
REGISTER(KeysCurrencySaveData)
REGISTER(PremiumCurrencySaveData)

void MainCurrencySaveData::SaveMigrate() { Balance = LoadOldData("CURRENCY_MAIN"); }
void KeysCurrencySaveData::SaveMigrate() { Balance = LoadOldData("keys_currency"); }
void PremiumCurrencySaveData::SaveMigrate() { Balance = LoadOldData("CURRENCY_PREMIUM"); }

CurrencyHandlerSaveData* CoinsCurrencyHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<MainCurrencySaveData>();
}
CurrencyHandlerSaveData* KeysCurrencyHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<KeysCurrencySaveData>();
}
CurrencyHandlerSaveData* PremiumMoneyHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<PremiumCurrencySaveData>();
}

}  // namespace game
