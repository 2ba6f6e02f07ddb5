#include "resources/currencies/Currencies.h"

#include "core/save/CorvanelSave.h"
#include "core/save/EarlierStorage.h"
#include "resources/currencies/CurrencyHandlerImpl.h"

namespace game {

REGISTER(CurrencyDataExt)
REGISTER(CurrencyDataConfig)
REGISTER(CurrencyHandlerSaveData)
REGISTER(MainCurrencySaveData)
REGISTER(KeysCurrencySaveData)
REGISTER(PremiumCurrencySaveData)

template class CurrencyHandler<CoinsCurrencyHandler>;
template class CurrencyHandler<KeysCurrencyHandler>;
template class CurrencyHandler<PremiumMoneyHandler>;

void MainCurrencySaveData::SaveMigrate() { Balance = EarlierStorage::Get("CURRENCY_MAIN", -1.0); }
void KeysCurrencySaveData::SaveMigrate() { Balance = EarlierStorage::Get("keys_currency", -1.0); }
void PremiumCurrencySaveData::SaveMigrate() { Balance = EarlierStorage::Get("CURRENCY_PREMIUM", -1.0); }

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
