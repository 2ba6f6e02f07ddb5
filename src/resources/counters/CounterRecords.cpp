#include "resources/counters/CounterRecords.h"

#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ResourceUiController)
REGISTER(CurrencyUiExt)
REGISTER(CurrencyUiController)
REGISTER(CurrencyKeysUiController)
REGISTER(CurrencyTextualUiController)
REGISTER(SpawnDiffCurrencyUiExt)
REGISTER(ZeroSwitchCurrencyUiExt)

}  // namespace game
