#pragma once
#include "modes/results/ResultScreenBase.h"

namespace game {

class LoseScreen : public ResultScreenBase {
  FIELDS(LoseScreen, ResultScreenBase, _nextButton)
 protected:
  void ShowImpl() override;

 private:
  Ref<Button> _nextButton;
};

}  // namespace game
