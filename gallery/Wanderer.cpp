#include <random>

#include "core/Engine.h"
#include "engine/input/InputEvent.h"
#include "engine/loop/Frame.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Step.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"

namespace gallery {
namespace {

using namespace game;

/// Somebody who touches whatever can be touched, in any order, often too early and at times with two fingers, and hits
/// keys, while his desktop changes the window, hides it or shows another before it, his network comes and goes, and his
/// clock jumps: `wander 60`.
class Wanderer {
 public:
  explicit Wanderer(double seconds) : _end(Time::Unscaled() + seconds) {}

  bool Go() {
    if (Frame::IsPaused()) {
      if (Time::Real() >= _shown) Frame::SetPaused(false);
      return false;
    }
    const double now = Time::Unscaled();
    if (now < _next) return false;
    if (!_isFocused) SetFocus(true);  // by touching the window
    if (_chance() % 60 == 0) {
      Disturb();
      return false;  // he is not to end while nothing is seen
    }
    if (!_fingers.empty() && _chance() % 4 == 0) {
      for (size_t i = 0; i < _fingers.size(); ++i) {
        _fingers[i] = AnyPlace();
        Touch(InputEvent::Kind::TouchMoved, i);
      }
      _next = now + Any(0.02, 0.3);
      return false;
    }
    if (!_fingers.empty()) {
      for (size_t i = 0; i < _fingers.size(); ++i) Touch(InputEvent::Kind::TouchEnded, i);
      _fingers.clear();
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
    if (_chance() % 12 == 0) {
      const KeyPress key{.key = Any({Key::Enter, Key::Tab, Key::Space, Key::Left, Key::Right, Key::Up, Key::Down})};
      Feed({.kind = InputEvent::Kind::KeyPressed, .key = key});
      Feed({.kind = InputEvent::Kind::KeyReleased, .key = key});
      log::Info("WANDER key {}", int(key.key));
      _next = now + Any(0.02, 0.5);
      return false;
    }
    for (size_t i = 0, count = _chance() % 6 ? 1 : 2; i < count; ++i) {
      _fingers.push_back(Choose());
      Touch(InputEvent::Kind::TouchBegan, i);
    }
    _next = now + 0.05;
    return false;
  }

 private:
  double Any(double least, double most) { return std::uniform_real_distribution(least, most)(_chance); }
  Key Any(std::initializer_list<Key> keys) { return keys.begin()[_chance() % keys.size()]; }

  void Disturb() {
    switch (_chance() % 5) {
      case 0:
        Screen::SetWindowSize(glm::vec2(_window) * glm::vec2(Any(0.4, 1), Any(0.4, 1)), _window);
        log::Info("WANDER window {} {}", Screen::WindowSize().x, Screen::WindowSize().y);
        break;
      case 1:
        SetFocus(false);
        _next = Time::Unscaled() + Any(0.1, 10);
        break;
      case 2: {
        const bool isThere = Device::Reachability() != Reachability::None;
        Device::SetReachability(isThere ? Reachability::None : Reachability::LocalNetwork);
        log::Info("WANDER {} the network", isThere ? "loses" : "gets");
        break;
      }
      case 3: {
        const double hours = Any(-800, 1000);
        if (Time::IsFixed()) Time::SetClockOn(hours * 3600);
        log::Info("WANDER clock {:.0f} hours", hours);
        break;
      }
      default:
        ReleaseAllInput();
        Frame::SetPaused(true);
        _shown = Time::Real() + Any(0.1, 10);
        log::Info("WANDER hides the window");
    }
  }

  void SetFocus(bool isFocused) {
    _isFocused = isFocused;
    Feed({.kind = InputEvent::Kind::Focused, .isFocused = isFocused});
    Frame::SetFocus(isFocused);
    log::Info("WANDER {} the focus", isFocused ? "gets" : "loses");
  }

  glm::vec2 AnyPlace() { return glm::vec2(Screen::Size()) * glm::vec2(Any(0.05, 0.95), Any(0.05, 0.95)); }
  glm::vec2 Choose() {
    std::vector<const Selectable*> all;
    for (const Selectable* one : Scenes::FindAll<Selectable>())
      if (one->IsInteractable() && one->IsWithinReach() && one->Owner().Name() != "DeleteNow")  // it ends the game
        all.push_back(one);
    if (!all.empty()) {
      _free = Time::Unscaled();
    } else if (Time::Unscaled() - _free > 60) {  // a log-out on a slow day takes half of that
      throw std::runtime_error("for a minute there has been nothing to touch");
    }
    // In a fight there is little else than its pause.
    if (all.empty() || _chance() % (all.size() < 3 ? 2 : 8) == 0) return AnyPlace();
    const SceneObject& chosen = all[_chance() % all.size()]->Owner();
    const glm::vec2 middle = RectOf(chosen)->LocalRect().Center();
    log::Info("WANDER {}", chosen.PathName());
    return Canvas::Of(chosen)->WorldToScreen(chosen.GetTransform().PointToWorld({middle, 0}));
  }

  void Touch(InputEvent::Kind kind, size_t finger) {
    Feed({.kind = kind, .position = _fingers[finger], .finger = int64_t(finger)});
  }

  double _end, _next = 0, _nextBack = 0;
  double _free = Time::Unscaled();  // when there was last something to touch
  double _shown = 0;                // again, after the window was hidden
  bool _isFocused = true;
  const glm::ivec2 _window = Screen::WindowSize();
  std::vector<glm::vec2> _fingers;  // now on the glass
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
