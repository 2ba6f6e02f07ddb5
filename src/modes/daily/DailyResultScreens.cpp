#include "modes/daily/DailyResultScreens.h"

#include "core/states/GameStateManager.h"
#include "engine/ui/controls/Button.h"
#include "modes/daily/DailyEventsManager.h"
#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "screens/ScreensManager.h"
#include "screens/actions/MultiStateUiController.h"

namespace game {

REGISTER(DailyLoseScreen)
REGISTER(DailyEventsWinScreen)

void DailyLoseScreen::ShowImpl() {
  ResultScreenBase::ShowImpl();
  _shown.Hear(_continueButton->onClick, this, &DailyLoseScreen::GoNext);
  _shown.Hear(_nextButton->OnSuccessEvent, this, &DailyLoseScreen::Restart);
  if (auto* spend = _nextButton->SpendImpl()) spend->SetSpendValue(_retrySpendValue, true);
}

void DailyLoseScreen::GoNext() {
  game::ScreensManager::Instance().BlockUi(game::ScreensManager::DefaultKey);
  GameStateManager::Instance().ShowTransition(GameState::Menu,
                                              {this, [] { DailyEventsManager::Instance().ShowEvents(); }});
}

void DailyLoseScreen::Restart() {
  game::ScreensManager::Instance().BlockUi(game::ScreensManager::DefaultKey);
  game::ScreensManager::Instance().HideCurrentScreen();
  if (!DailyEventsManager::Instance().PlayCurrentDay()) GoNext();  // nobody is left without a screen
}

}  // namespace game
