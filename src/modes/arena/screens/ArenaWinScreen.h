#pragma once
#include "modes/results/WinScreen.h"

namespace game {

class TextUniversal;

/// After a won fight: who beat how many, and what a video would bring.
class ArenaWinScreen : public WinScreen {
  FIELDS(ArenaWinScreen, WinScreen, _multiplierButtonCoinText, _multiplierButtonCoinTextPattern)
 protected:
  void ShowImpl() override;

 private:
  Ref<TextUniversal> _multiplierButtonCoinText;
  std::string _multiplierButtonCoinTextPattern = "+{0}";
};

}  // namespace game
