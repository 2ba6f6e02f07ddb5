/*
 * Supplies the stealth bar's saved balance and sets its look tag from a configured balance
 * threshold.
 */
#include "resources/currencies/StealthBarCurrencyHandler.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(StealthBarCurrencyDataExt)
REGISTER(StealthBarCurrencySaveData)

CurrencyHandlerSaveData* StealthBarCurrencyHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<StealthBarCurrencySaveData>();
}

void StealthBarCurrencyHandler::RefreshHandlerImpl() {
  CurrencyHandler::RefreshHandlerImpl();
  const auto* look = CurrencyData() ? CurrencyData()->TryGetExt<StealthBarCurrencyDataExt>() : nullptr;
  // The threshold itself counts: at 100, a balance of 99 clears the tag and 100 sets it. Without
  // the extension the tag keeps its value.
  if (look) CurrencyTag.SetValue(Balance() >= look->OverrideBalance() ? look->OverrideRewardTag() : "");
}

}  // namespace game
