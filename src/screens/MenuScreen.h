#pragma once
#include "screens/ScreenBase.h"

namespace game {

struct MenuShowInfo : ScreenShowInfo {};

/// The main menu. What its buttons do is bound in its template.
class MenuScreen : public ScreenBase {
  FIELDS(MenuScreen, ScreenBase)
};

}  // namespace game
