#include <random>

#include "WayThroughLevel.h"
#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/input/InputEvent.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/platform/Screen.h"
#include "engine/platform/script/Step.h"
#include "engine/render/Camera.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBonus.h"
#include "levels/map/LevelMap.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/objects/obstacles/SwitcherObstacles.h"
#include "levels/objects/pickups/CurrencyTriggers.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

/// Plays the current level as somebody does who sees the picture and has a finger: `fight 1.5 15 90` presses every 1.5
/// seconds, aims 15 degrees off, and has to be through in 90. Where he sees nobody whom he can hit, he throws his weapon
/// on the way there, and presses when it has arrived.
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
    if (!_isPressed && (now >= _next || HasArrived(*level, now))) {
      Press(now);
    } else if (_isPressed) {
      if (now >= _pressed + kLook) Aim(*level);
      if (now >= _pressed + kAiming) Release();
    }
    return false;
  }

 private:
  static constexpr float kLook = 0.2f, kAiming = 0.5f;  // after the press
  static constexpr float kReaction = 0.3f;

  bool Finish(LevelBase& level) {
    if (_isPressed) Release();
    log::Info("FIGHT {} {} after {:.1f} s ({:.1f} s of the game)", level.Owner().Name(),
              level.FinishInfo().IsWin ? "won" : "lost", Time::Unscaled() - double(_begin), Time::Scaled() - _gameBegin);
    return true;
  }

  static glm::vec2 Middle() { return glm::vec2(Screen::Size()) * glm::vec2(0.5f, 0.45f); }

  void Press(float now) {
    _isPressed = true;
    _pressed = now;
    _place = Middle();
    _off = _degreesOff * std::normal_distribution<float>()(_chance);
    _target.reset();
    Feed({.kind = InputEvent::Kind::MousePressed, .position = _place});
  }

  void Aim(LevelBase& level) {
    const Camera* camera = level.CameraController() ? level.CameraController()->CurrentCamera() : nullptr;
    const Character* player = level.Player();
    if (!camera || !player) return;
    const glm::vec2 from = player->CenterPoint()->Position();
    if (!_target) _target = Target(level, from);
    if (!_target) return;
    const auto at = [&](const glm::vec2& place) { return glm::vec2(camera->WorldToScreen({place, 0})); };
    const glm::vec2 way = at(*_target) - at(from);
    if (glm::length(way) < 1) return;
    const float angle = std::atan2(way.y, way.x) + glm::radians(_off);
    _place = Middle() + glm::vec2(std::cos(angle), std::sin(angle)) * float(Screen::Size().x) * 0.4f;
    Feed({.kind = InputEvent::Kind::MouseMoved, .position = _place});
  }

  /// Whom he can hit, or else the next place on the way; to a key or a switch when all are behind doors.
  std::optional<glm::vec2> Target(LevelBase& level, const glm::vec2& from) {
    std::vector<glm::vec2> wanted, openers;
    if (const auto* bonus = dynamic_cast<LevelBonus*>(&level))
      wanted.emplace_back(bonus->BonusFinishTrigger()->FinishPoint().Position());
    for (const Character* enemy : level.Enemies())
      if (enemy && !enemy->IsDamaged()) wanted.emplace_back(enemy->CenterPoint()->Position());
    for (const auto* key : level.Owner().GetAllInTree<LockKeyTrigger>())
      if (!key->IsCollected()) openers.emplace_back(key->GetTransform().Position());
    for (const auto* lever : level.Owner().GetAllInTree<SwitcherObstacles>())
      openers.emplace_back(lever->GetTransform().Position() + glm::vec3(0, 0.5f, 0));

    const LevelMap* map = level.Owner().GetInTree<LevelMap>();
    if (!map) return Nearest(wanted, from);
    const WayThroughLevel way(*map);
    for (const std::vector<glm::vec2>& goals : {wanted, openers}) {
      std::vector<glm::vec2> seen, steps;
      for (const glm::vec2& goal : goals)
        if (const auto step = way.NextPlace(from, goal)) (*step == goal ? seen : steps).push_back(*step);
      _isOnTheWay = seen.empty();
      if (!seen.empty() || !steps.empty()) return Nearest(seen.empty() ? steps : seen, from);
    }
    return {};
  }
  static std::optional<glm::vec2> Nearest(const std::vector<glm::vec2>& places, const glm::vec2& from) {
    const auto nearest =
        std::ranges::min_element(places, {}, [&](const glm::vec2& place) { return glm::distance(place, from); });
    return nearest == places.end() ? std::nullopt : std::optional(*nearest);
  }

  /// The weapon is where he wants to go, or no longer comes nearer.
  bool HasArrived(const LevelBase& level, float now) {
    const Character* player = level.Player();
    const WeaponBase* weapon = player ? player->CharacterWeaponController()->MainWeapon() : nullptr;
    if (!weapon || !_target || !_isOnTheWay) return false;
    const float left = glm::distance(glm::vec2(weapon->GetTransform().Position()), *_target);
    const bool isFurther = left > std::exchange(_left, left);
    return now > _released + kReaction && (left < 1 || isFurther);
  }

  void Release() {
    _isPressed = false;
    _released = float(Time::Unscaled());
    _next = _pressed + _rhythm;
    _left = INFINITY;
    Feed({.kind = InputEvent::Kind::MouseReleased, .position = _place});
  }

  float _rhythm, _degreesOff, _seconds;
  float _begin = -1, _next = 0, _pressed = 0, _released = 0;  // real times
  double _gameBegin = 0;
  bool _isPressed = false;
  glm::vec2 _place{0};
  float _off = 0;
  std::optional<glm::vec2> _target;
  bool _isOnTheWay = false;  // he hits nobody there
  float _left = 0;           // how far the weapon is from it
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
