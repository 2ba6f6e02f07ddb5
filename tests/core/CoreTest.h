#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "engine/platform/App.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "tests/Fixture.h"

/// A running engine in which each test makes its own managers: they go as they do in a restart of the game. Files go to
/// a folder in memory, which goes with the test.
class CoreTest : public EngineTest {
 protected:
  CoreTest() {
    std::filesystem::remove_all(_folder);
    engine::Folders::Choose(_folder);
    engine::Preferences::OfGame().DeleteAll();
    engine::App::SetVersion("1.0");
  }
  ~CoreTest() override {
    Restart();
    std::filesystem::remove_all(_folder);
  }
  static void Restart() {
    using game::GameRestartState;
    for (const auto stage : {GameRestartState::Prepare, GameRestartState::Disposing, GameRestartState::Clear})
      game::RestartEvent::OnGameRestart()(stage);
  }

  engine::Object owner;  // of the callbacks in a test

 private:
  const std::filesystem::path _folder =
      std::filesystem::path(std::filesystem::exists("/dev/shm") ? "/dev/shm" : testing::TempDir()) /
      fmt::format("knockabout-test-{}", getpid());
};
