#include "modes/arena/screens/ArenaWinScreen.h"

#include "modes/results/ResultRewardUiController.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ArenaWinScreen)

void ArenaWinScreen::ShowImpl() {
  WinScreen::ShowImpl();
  _multiplierButtonCoinText->SetText(_multiplierButtonCoinTextPattern,
                                     RewardUiController().CurrentAmount() * float(SpecialMultiplier()));
}

}  // namespace game
