#pragma once
#include "analytics/AnalyticsManager.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "engine/ui/controls/Button.h"
#include "screens/ScreensManager.h"
#include "services/providers/PluginsProviderManager.h"
#include "standins/EventCollector.h"
#include "tests/core/CoreTest.h"

/// The game's own services and content, loaded as at its start, with files of the test beside them.
class ServicesTest : public CoreTest {
 protected:
  ServicesTest() { std::filesystem::create_directories(_own); }
  ~ServicesTest() override {
    Restart();
    engine::Frame::Clear();
    engine::Assets::SetFolders({});
    std::filesystem::remove_all(_own);
  }

  void Write(const std::string& name, std::string_view text) { std::ofstream(_own / name) << text; }
  /// Again after a restart, too.
  void Start(const std::filesystem::path& alsoFrom = {}) {
    if (!std::exchange(_hasFolders, true)) engine::Assets::SetFolders({SOURCE_FOLDER "/assets", _own, alsoFrom});
    game::PluginsProviderManager::Instance().Load();
    const engine::Task<> loading = game::CorvanelSave::Instance().LoadingAwait();
    RunFrames(5);
    ASSERT_TRUE(loading.IsDone());
    // Nobody touches anything, so nothing has to be drawn.
    game::ScreensManager::Instance().SetActiveEventSystem(false);
    game::AnalyticsManager::Instance().ForceSendAllEvents();  // also what earlier tests left behind
    game::EventCollector::Send({"test", "mark", {}});
  }

  /// "event value" for each of the game's own events since the last call, with the value of one parameter.
  static std::vector<std::string> Sent(std::string_view parameter) {
    game::AnalyticsManager::Instance().ForceSendAllEvents();
    std::vector<std::string> events;
    for (const game::EventCollector::Event& event : game::EventCollector::Last()) {
      if (event.name == "mark") break;
      if (event.service != "appmetrica") continue;
      const auto* value = event.parameters.Find(parameter);
      events.insert(events.begin(), event.name + (value ? " " + game::ValueText(*value) : ""));
    }
    game::EventCollector::Send({"test", "mark", {}});
    return events;
  }
  using Words = std::vector<std::string>;

  static void PassTime(double seconds) {
    game::CommonDateManager::Instance().AddDebugTime(game::TimeSpan::FromSeconds(seconds));
  }
  static void Click(std::string_view name) {
    for (engine::Button* button : engine::Scenes::FindAll<engine::Button>())
      if (button->Owner().Name() == name) return button->onClick();
    FAIL() << "there is no button " << name;
  }

 private:
  bool _hasFolders = false;
  const std::filesystem::path _own = std::filesystem::path(testing::TempDir()) / fmt::format("services{}", getpid());
};
