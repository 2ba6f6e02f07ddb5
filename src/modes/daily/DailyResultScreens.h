#pragma once
#include "modes/results/ResultScreenBase.h"
#include "modes/results/WinScreen.h"

namespace game {

class MultiStateUiController;

struct DailyLoseScreenShowInfo : ResultScreenShowInfo {};

/// After a lost day: another try, or back to the calendar, where the day is still open.
class DailyLoseScreen : public ResultScreenBase {
  FIELDS(DailyLoseScreen, ResultScreenBase, _retrySpendValue, _nextButton, _continueButton)
 public:
  void GoNext() override;

 protected:
  void ShowImpl() override;

 private:
  void Restart();

  double _retrySpendValue = 0;
  Ref<MultiStateUiController> _nextButton;
  Ref<Button> _continueButton;
};

/// The win of a day has no screen of its own at present: it leads to the calendar.
class DailyEventsWinScreen : public WinScreen {
  FIELDS(DailyEventsWinScreen, WinScreen)
};

}  // namespace game
