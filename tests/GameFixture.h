#pragma once
#include "engine/platform/App.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "tests/core/CoreTest.h"

/// The game's managers with a data folder of their own, in memory, which goes with the test.
class GameTest : public CoreTest {
 protected:
  GameTest() {
    std::filesystem::remove_all(_folder);
    engine::Folders::Choose(_folder);
    engine::Preferences::OfGame().DeleteAll();
    engine::App::SetVersion("1.0");
  }
  ~GameTest() override { std::filesystem::remove_all(_folder); }

 private:
  const std::filesystem::path _folder =
      std::filesystem::path(std::filesystem::exists("/dev/shm") ? "/dev/shm" : testing::TempDir()) /
      fmt::format("knockabout-test-{}", getpid());
};
