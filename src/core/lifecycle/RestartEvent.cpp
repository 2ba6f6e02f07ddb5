#include "core/lifecycle/RestartEvent.h"

namespace game {

Event<GameRestartState>& RestartEvent::OnGameRestart() {
  // Never destroyed: singletons of static life may leave it late.
  static auto& event = *new Event<GameRestartState>;
  return event;
}

}  // namespace game
