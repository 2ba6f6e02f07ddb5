#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "tests/Fixture.h"

/// A running engine in which each test makes its own managers: they go as they do in a restart of the game.
class CoreTest : public EngineTest {
 protected:
  ~CoreTest() override { Restart(); }
  static void Restart() {
    using game::GameRestartState;
    for (const auto stage : {GameRestartState::Prepare, GameRestartState::Disposing, GameRestartState::Clear})
      game::RestartEvent::OnGameRestart()(stage);
  }

  engine::Object owner;  // of the callbacks in a test
};
