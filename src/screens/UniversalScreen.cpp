#include "screens/UniversalScreen.h"

namespace game {

REGISTER(CommonUniversalScreenExt)
REGISTER(CommonUniversalScreen)
REGISTER(UniversalScreen)

void CommonUniversalScreen::Create() {
  ScreenBase::Create();
  _universalExts.AddExts(_universalExts1);
  _universalExts.AddExts(_universalExts2);
  _universalExts.AddExts(_universalExts3);
  _universalExts.Create();
}

}  // namespace game
