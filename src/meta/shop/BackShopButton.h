#pragma once
#include "ui/buttons/ButtonBase.h"

namespace game {

class LocalGameStateManager;

/// Leaves a shop for the place from which it was entered.
class BackShopButton : public ButtonBase {
  FIELDS(BackShopButton, ButtonBase)
 protected:
  void Create() override;
  void Click() override;

 private:
  Ref<LocalGameStateManager> _localGameStateManager;
};

}  // namespace game
