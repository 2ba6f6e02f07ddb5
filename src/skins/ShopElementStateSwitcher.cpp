#include "skins/ShopElementStateSwitcher.h"

#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ShopElementStateSwitcher)

void ShopElementStateSwitcher::SetState(SkinState state) {
  for (const ShopElementStateInfo& info : _stateInfos)
    if (info.Switcher) info.Switcher->SwitchActivity(info.State == state);
}

}  // namespace game
