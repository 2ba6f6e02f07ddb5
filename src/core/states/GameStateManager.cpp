/*
 * Keeps the current and the previous state and, on a change, runs the callbacks registered for
 * exactly that pair in between the events. SetState stores both states first, because the lookup
 * of callbacks depends on them. That lookup is made anew for each of the two steps, so a nested
 * change shifts what the later step finds.
 */
#include "core/states/GameStateManager.h"

namespace game {

REGISTER(GameStateManager)

void GameStateManager::RegisterState(GameState state, GameState prevState, const Callback<>& callback,
                                     const Callback<>& postCallback) {
  _registeredStates[state].push_back({prevState, callback, postCallback});
}

void GameStateManager::RegisterState(GameState state, std::initializer_list<GameState> prevStates,
                                     const Callback<>& callback, const Callback<>& postCallback) {
  for (const GameState prevState : prevStates) RegisterState(state, prevState, callback, postCallback);
}

const GameStateManager::GameStateSwitchInfo* GameStateManager::FindSwitch(GameState newState) const {
  const auto list = _registeredStates.find(newState);
  if (list == _registeredStates.end()) return nullptr;
  // Matches the stored previous state, not an argument, so it fits the change only once SetState
  // has stored that.
  const auto found = std::find_if(list->second.begin(), list->second.end(),
                                  [this](const GameStateSwitchInfo& info) { return info.PrevState == _prevState; });
  return found == list->second.end() ? nullptr : &*found;
}

void GameStateManager::ApplyNewState(GameState newState) {
  // Runs a copy: the callback may register further states, which can move the entry that info
  // points to.
  if (const GameStateSwitchInfo* info = FindSwitch(newState)) Callback<>(info->Apply)();
}

void GameStateManager::PostApplyNewState(GameState newState) {
  if (const GameStateSwitchInfo* info = FindSwitch(newState)) Callback<>(info->PostApply)();
}

void GameStateManager::SetState(GameState state) {
  if (state == _gameState) return;
  _prevState = std::exchange(_gameState, state);
  OnPreGameStateChanged(state);
  ApplyNewState(_gameState);
  OnGameStateChanged(_gameState);
  PostApplyNewState(_gameState);
  OnConditionRefresh();
}

void GameStateManager::ShowTransition(GameState nextState, const Callback<>& preShowCallback,
                                      const Callback<>& showCallback) {
  preShowCallback();
  SetState(nextState);
  showCallback();
}

}  // namespace game
