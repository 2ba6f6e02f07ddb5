/*
 * Adds to and takes from the coins in the save data.
 */
#include "resources/CoinsCurrencyHandler.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(CoinsSaveData)

void CoinsCurrencyHandler::Initialize() { _saveData = CorvanelSave::Instance().GetData<CoinsSaveData>(); }

void CoinsCurrencyHandler::Collect(double amount, const ResourceChangeInfo&) {
  // Zero and negative amounts are ignored, so collecting can't lower the balance.
  if (_saveData && amount > 0) _saveData->Value.SetValue(Value() + amount);
}

bool CoinsCurrencyHandler::TrySpend(double amount, const ResourceChangeInfo&) {
  // The whole balance may be spent: of 100 coins, 100 leaves 0, while 101 is refused.
  if (!_saveData || amount < 0 || amount > Value()) return false;
  _saveData->Value.SetValue(Value() - amount);
  return true;
}

}  // namespace game
