#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "engine/assets/TextFile.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"
#include "tests/Fixture.h"

/// Ends all managers, as a restart of the game does.
inline void RestartManagers() {
  using game::GameRestartState;
  for (const auto stage : {GameRestartState::Prepare, GameRestartState::Disposing, GameRestartState::Clear})
    game::RestartEvent::OnGameRestart()(stage);
}

/// A running engine in which each test makes its own managers. They end with it, and so do its files.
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
  static void Restart() { RestartManagers(); }

  /// What this text describes, as if it were an asset.
  template <class T>
  T& Read(std::string_view text) {
    const std::filesystem::path path = engine::Folders::Data() / "asset.json";
    std::ofstream(path) << text;
    engine::TextFile file(path, "asset.json");
    while (file.ReadNext()) {
    }
    file.ThrowErrors();
    return dynamic_cast<T&>(*_read.emplace_back(file.TakeRoot()));
  }

  engine::Object owner;  // of the callbacks in a test

 private:
  std::vector<std::unique_ptr<engine::Object>> _read;
};
