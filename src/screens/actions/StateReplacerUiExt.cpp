#include "screens/actions/StateReplacerUiExt.h"

namespace game {

REGISTER(StateReplacerUiExt)

void StateReplacerUiExt::InitializeImpl() {
  _heard.Hear(Controller()->OnStateChangedEvent, this, &StateReplacerUiExt::RefreshReplacer);
  RefreshReplacer();
}

void StateReplacerUiExt::RefreshReplacer() {
  const MultiButtonStateComponent* current = Controller()->CurrentState();
  const auto isCurrent = [current](const auto& state) { return current && state.Get() == current; };
  if (IsReplacerActive() && !isCurrent(_replaceState) &&
      std::any_of(_sourceStates.begin(), _sourceStates.end(), isCurrent))
    Controller()->SetCurrentState(_replaceState);
}

}  // namespace game
