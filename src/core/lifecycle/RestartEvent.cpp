/*
 * Holds the one restart signal and the part of singleton creation that does not depend on the
 * class. A callback added before the object exists waits in `_listeners` until `End` raises it
 * once; one added later runs at once and is not stored.
 */
#include "core/lifecycle/RestartEvent.h"

namespace game {

Event<GameRestartState>& RestartEvent::OnGameRestart() {
  // Never destroyed: singletons of static life may leave it late.
  static auto& event = *new Event<GameRestartState>;
  return event;
}

void TellFailure(std::string_view what, std::exception_ptr error) {
  log::Error("{} failed, the others go on: {}", what, Describe(error));
}

void SingletonCreation::Begin(std::string_view name) {
  if (_begun) log::Error("SINGLETON: {} already created!", name);
  _begun = true;
}
void SingletonCreation::End() { _listeners.RaiseOnce(); }
void SingletonCreation::AddListener(bool isCreated, const Callback<>& callback) {
  if (isCreated)
    callback();
  else
    _listeners.Add(callback);
}
bool SingletonCreation::RemoveListener(bool isCreated, const Callback<>& callback) {
  if (!isCreated) _listeners.Remove(callback);
  return !isCreated;
}
// Lets the next `Begin` pass without a complaint; callbacks that still wait are dropped uncalled.
void SingletonCreation::Forget() {
  _begun = false;
  _listeners.Clear();
}

}  // namespace game
