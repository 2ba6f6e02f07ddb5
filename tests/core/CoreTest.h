#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"
#include "tests/Fixture.h"

/// A running engine in which each test makes its own managers: they go as they do in a restart of the game. The files of each
/// go with it.
class CoreTest : public EngineTest {
 protected:
  CoreTest() {
    engine::Preferences::OfGame().DeleteAll();
    engine::App::SetVersion("1.0");
  }
  ~CoreTest() override {
    Restart();
    ChooseEmptyFolder();
  }
  static void Restart() {
    using game::GameRestartState;
    for (const auto stage : {GameRestartState::Prepare, GameRestartState::Disposing, GameRestartState::Clear})
      game::RestartEvent::OnGameRestart()(stage);
  }

  engine::Object owner;  // of the callbacks in a test
};
