/*
 * Builds the scene that canvas tests share, with one root canvas, a raycaster and an event system,
 * and gives helpers that place rectangles, ask what lies under a point and feed input. Fed input
 * is acted on when frames run: MouseTo, Press and Release leave that to the test, while Click and
 * PressKey run frames after each of their two halves. Input is global state, so the destructor
 * clears it before the next test.
 */
#pragma once
#include "engine/input/InputEvent.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/events/InputModule.h"
#include "tests/Fixture.h"

/// An overlay canvas that fills a screen of 1080 x 1920 pixels, and an event system.
class CanvasTest : public ContentTest {
 protected:
  CanvasTest() {
    using namespace engine;
    Screen::SetWindowSize({1080, 1920}, {1080, 1920});
    canvas = &AddCanvas("canvas", nullptr);
    canvas->Owner().Add<CanvasScaler>();
    canvas->Owner().Add<GraphicRaycaster>();
    SceneObject& system = Add("events");
    events = &system.Add<EventSystem>();
    system.Add<InputModule>();
  }
  ~CanvasTest() override { engine::ClearInput(); }

  /// Around a point of the parent's rectangle, from its lower left.
  static engine::SceneObject& AddRect(std::string name, engine::SceneObject* parent, glm::vec2 center, glm::vec2 size) {
    using namespace engine;
    auto made = SceneObject::Make(std::move(name), &RectTransform::StaticClass());
    // Without a parent the object becomes a root of the active scene.
    SceneObject& object = parent ? parent->AddChild(std::move(made)) : Scenes::Active().Adopt(std::move(made));
    RectTransform& rect = *RectOf(object);
    // With both anchors in the parent's lower left corner, the anchored position counts from there
    // and the size delta is the size itself.
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetAnchoredPosition(center);
    rect.SetSizeDelta(size);
    return object;
  }
  static engine::Canvas& AddCanvas(std::string name, engine::SceneObject* parent) {
    return AddRect(std::move(name), parent, {540, 960}, {1080, 1920}).Add<engine::Canvas>();
  }

  /// Names of what stops the pointer, the topmost first.
  static std::string HitsAt(glm::vec2 point) {
    // The names are joined by single spaces, as in "high low"; an empty string means that nothing
    // was hit.
    std::vector<engine::PointerHit> hits;
    engine::EventSystem::RaycastAll(point, hits);
    std::string names;
    for (const engine::PointerHit& hit : hits) names += (names.empty() ? "" : " ") + hit.object->Name();
    return names;
  }

  static void MouseTo(glm::vec2 point) {
    engine::Feed({.kind = engine::InputEvent::Kind::MouseMoved, .position = point});
  }
  static void Press(glm::vec2 point) {
    engine::Feed({.kind = engine::InputEvent::Kind::MousePressed, .position = point});
  }
  static void Release(glm::vec2 point) {
    engine::Feed({.kind = engine::InputEvent::Kind::MouseReleased, .position = point});
  }
  static void Click(glm::vec2 point) {
    Press(point);
    // The press is handled in a frame of its own before the release is fed.
    RunFrames();
    Release(point);
    RunFrames();
  }
  static void PressKey(engine::Key key) {
    engine::Feed({.kind = engine::InputEvent::Kind::KeyPressed, .key = {.key = key}});
    RunFrames();
    engine::Feed({.kind = engine::InputEvent::Kind::KeyReleased, .key = {.key = key}});
    RunFrames();
  }

  engine::Ref<engine::Canvas> canvas;
  engine::Ref<engine::EventSystem> events;
};
