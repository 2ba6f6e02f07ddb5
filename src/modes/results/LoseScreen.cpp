#include "modes/results/LoseScreen.h"

#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(LoseScreen)

void LoseScreen::ShowImpl() {
  ResultScreenBase::ShowImpl();
  _shown.Hear(_nextButton->onClick, this, &LoseScreen::GoNext);
}

}  // namespace game
