#pragma once
#include "screens/Screens.h"

namespace game {

struct MenuShowInfo : ScreenShowInfo {};

/// The main menu. What its buttons do is bound in its template.
class MenuScreen : public ScreenBase {
  FIELDS(MenuScreen, ScreenBase)
 public:
  // For buttons: the class of a popup, the path of a toast.
  void ShowPopup(const std::string& popup);
  void ShowToast(const std::string& toast);
};

}  // namespace game
