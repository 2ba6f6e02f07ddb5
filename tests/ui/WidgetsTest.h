#pragma once
#include "engine/ui/graphics/Box.h"
#include "screens/ScreensManager.h"
#include "tests/core/CoreTest.h"
#include "tests/engine/CanvasFixture.h"
#include "ui/pointer/GameInputModule.h"

/// The game's widgets on a canvas, with its managers.
class WidgetsTest : public CanvasTest {
 protected:
  WidgetsTest() {
    engine::DestroyNow(*events->Owner().Get<engine::InputModule>());
    events->Owner().Add<game::GameInputModule>();
  }
  ~WidgetsTest() override {
    RestartManagers();
    game::GameInputModule::GameRestart();
  }

  /// A copy of a template that is written here, on the canvas.
  engine::SceneObject& Make(std::string_view json) {
    Write("widget.json", json);
    return engine::Instantiate(engine::Assets::Load<engine::SceneObject>("widget"), &canvas->Owner());
  }
  void AddScreensManager() {
    Write("Prefabs/ScreensManager.json", R"({ "name": "ScreensManager", "ScreensManager": { "mainCanvas": "#Canvas" },
      "children": [{ "name": "Canvas", "rect": {}, "Canvas": {} }] })");
    game::ScreensManager::Instance();
  }
  static void Touch(engine::InputEvent::Kind kind, int finger, glm::vec2 point) {
    engine::Feed({.kind = kind, .position = point, .finger = finger});
    RunFrames();
  }

  engine::Object owner;  // of the callbacks in a test
};

inline std::string Activity(engine::SceneObject& thing) { return thing.IsActiveSelf() ? "there" : "gone"; }
