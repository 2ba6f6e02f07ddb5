#include <random>

#include "core/Engine.h"
#include "engine/input/InputEvent.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Step.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"

namespace gallery {
namespace {

using namespace game;

/// Somebody who touches whatever can be touched, in any order and often too early: `wander 60`.
class Wanderer {
 public:
  explicit Wanderer(double seconds) : _end(Time::Unscaled() + seconds) {}

  bool Go() {
    const double now = Time::Unscaled();
    if (now < _next) return false;
    if (_isPressed) {
      Move(InputEvent::Kind::MouseReleased);
      _isPressed = false;
      _next = now + Any(0.02, _chance() % 3 ? 0.3 : 1.5);
      return now >= _end;
    }
    if (_chance() % 12 == 0 && now > _nextBack) {
      _nextBack = now + 4;  // two in a row end the game
      Feed({.kind = InputEvent::Kind::KeyPressed, .key = {Key::Escape}});
      Feed({.kind = InputEvent::Kind::KeyReleased, .key = {Key::Escape}});
      log::Info("WANDER back");
      _next = now + Any(0.02, 0.5);
      return false;
    }
    Choose();
    Move(InputEvent::Kind::MousePressed);
    _isPressed = true;
    _next = now + 0.05;
    return false;
  }

 private:
  double Any(double least, double most) { return std::uniform_real_distribution(least, most)(_chance); }

  void Choose() {
    std::vector<const Selectable*> all;
    for (const Selectable* one : Scenes::FindAll<Selectable>())
      if (one->IsInteractable() && one->IsWithinReach() && one->Owner().Name() != "DeleteNow")  // it ends the game
        all.push_back(one);
    if (all.empty() || _chance() % 8 == 0) {
      _place = glm::vec2(Screen::Size()) * glm::vec2(Any(0.05, 0.95), Any(0.05, 0.95));
      return;
    }
    const SceneObject& chosen = all[_chance() % all.size()]->Owner();
    const glm::vec2 middle = RectOf(chosen)->LocalRect().Center();
    _place = Canvas::Of(chosen)->WorldToScreen(chosen.GetTransform().PointToWorld({middle, 0}));
    log::Info("WANDER {}", chosen.PathName());
  }

  void Move(InputEvent::Kind kind) { Feed({.kind = kind, .position = _place}); }

  double _end, _next = 0, _nextBack = 0;
  bool _isPressed = false;
  glm::vec2 _place{0};
  std::mt19937 _chance{uint32_t(Random::Range(0, 1 << 30))};
};

Step Wander(std::span<const std::string> words, const ScriptHooks&) {
  const auto seconds = ToNumber<double>(words[0]);
  if (!seconds) throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", words[0]));
  return [wanderer = std::optional<Wanderer>(), seconds]() mutable {
    if (!wanderer) wanderer.emplace(*seconds);
    return wanderer->Go();
  };
}

[[maybe_unused]] const bool kWander =
    AddStepKind({"wander", {"SECONDS"}, "touches whatever can be touched, often too early", &Wander});

}  // namespace
}  // namespace gallery
