#include <random>

#include "characters/Character.h"
#include "engine/input/InputEvent.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Step.h"
#include "engine/render/Camera.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

/// Plays the current level as somebody does who sees the picture and has a finger: `fight 1.5 15 90` presses every 1.5
/// seconds, aims 15 degrees off, and has to be through in 90.
class SimulatedPlayer {
 public:
  SimulatedPlayer(float rhythm, float degreesOff, float seconds)
      : _rhythm(rhythm), _degreesOff(degreesOff), _seconds(seconds) {}

  bool Play() {
    auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
    if (!level || level->CurrentState.Value() < CommonLevelState::Started) return false;
    const float now = float(Time::Unscaled());
    if (_begin < 0) {
      _begin = _next = now;
      _gameBegin = Time::Scaled();
    }
    if (level->CurrentState.Value() >= CommonLevelState::Finished) return Finish(*level);
    if (now - _begin > _seconds) throw std::runtime_error("the level has no end");
    if (!_isPressed && now >= _next) {
      Press();
    } else if (_isPressed) {
      Aim(*level);
      if (now >= _next + kAiming) Release();
    }
    return false;
  }

 private:
  static constexpr float kAiming = 0.5f;

  bool Finish(LevelBase& level) {
    if (_isPressed) Release();
    log::Info("FIGHT {} {} after {:.1f} s ({:.1f} s of the game)", level.Owner().Name(),
              level.FinishInfo().IsWin ? "won" : "lost", Time::Unscaled() - double(_begin), Time::Scaled() - _gameBegin);
    return true;
  }

  static glm::vec2 Middle() { return glm::vec2(Screen::Size()) * glm::vec2(0.5f, 0.45f); }

  void Press() {
    _isPressed = true;
    _place = Middle();
    _off = _degreesOff * std::normal_distribution<float>()(_chance);
    Feed({.kind = InputEvent::Kind::MousePressed, .position = _place});
  }

  void Aim(LevelBase& level) {
    const Camera* camera = level.CameraController() ? level.CameraController()->CurrentCamera() : nullptr;
    const Character* player = level.Player();
    const Character* target = nullptr;
    for (const Character* enemy : level.Enemies())
      if (enemy && !enemy->IsDamaged() && (!target || Distance(*player, *enemy) < Distance(*player, *target)))
        target = enemy;
    if (!camera || !player || !target) return;
    const auto at = [&](const Character& one) {
      return glm::vec2(camera->WorldToScreen(one.CenterPoint()->Position()));
    };
    const glm::vec2 way = at(*target) - at(*player);
    if (glm::length(way) < 1) return;
    const float angle = std::atan2(way.y, way.x) + glm::radians(_off);
    _place = Middle() + glm::vec2(std::cos(angle), std::sin(angle)) * float(Screen::Size().x) * 0.4f;
    Feed({.kind = InputEvent::Kind::MouseMoved, .position = _place});
  }
  static float Distance(const Character& one, const Character& other) {
    return glm::distance(one.CenterPoint()->Position(), other.CenterPoint()->Position());
  }

  void Release() {
    _isPressed = false;
    _next += _rhythm;
    Feed({.kind = InputEvent::Kind::MouseReleased, .position = _place});
  }

  float _rhythm, _degreesOff, _seconds;
  float _begin = -1, _next = 0;
  double _gameBegin = 0;
  bool _isPressed = false;
  glm::vec2 _place{0};
  float _off = 0;
  std::mt19937 _chance{uint32_t(Random::Range(0, 1 << 30))};  // the game's own chances stay as they are
};

Step Fight(std::span<const std::string> words, const ScriptHooks&) {
  std::array<float, 3> numbers{};
  for (size_t i = 0; i < numbers.size(); ++i) {
    const auto number = ToNumber<float>(words[i]);
    if (!number) throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", words[i]));
    numbers[i] = *number;
  }
  return [player = std::optional<SimulatedPlayer>(), numbers]() mutable {
    if (!player) player.emplace(numbers[0], numbers[1], numbers[2]);
    return player->Play();
  };
}

[[maybe_unused]] const bool kFight =
    AddStepKind({"fight", {"RHYTHM", "DEGREES", "SECONDS"}, "plays the level, aiming so far off", &Fight});

}  // namespace
}  // namespace gallery
