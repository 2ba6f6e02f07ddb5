#include "modes/results/LoseScreen.h"

#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(LoseScreen)

void LoseScreen::ShowImpl() {
  ResultScreenBase::ShowImpl();
  _nextButton->onClick.Add(this, &LoseScreen::GoNext);
}

void LoseScreen::HideImpl() {
  ResultScreenBase::HideImpl();
  _nextButton->onClick.Remove(this, &LoseScreen::GoNext);
}

}  // namespace game
