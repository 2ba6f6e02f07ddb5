#pragma once
#include <random>

#include "core/Engine.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/platform/script/Step.h"

namespace game {
class LevelBase;
class WeaponBase;
}  // namespace game

namespace gallery {

/// Plays the current level as somebody does who sees the picture and has a finger: `fight 1.5 15 90` presses every 1.5
/// seconds, aims 15 degrees off, and has to be through in 90. Where he sees nobody whom he can hit, he throws his
/// weapon on the way there, and presses when it has arrived.
class SimulatedPlayer {
 public:
  SimulatedPlayer(float rhythm, float degreesOff, float seconds)
      : _rhythm(rhythm), _degreesOff(degreesOff), _seconds(seconds) {}
  virtual ~SimulatedPlayer() = default;

  /// True when the level is over.
  bool Play();

 protected:
  /// Asked in each frame without a finger on the screen.
  virtual bool DaresToPress(const game::LevelBase&) { return true; }
  static game::WeaponBase* WeaponOf(const game::LevelBase& level);

 private:
  bool Finish(game::LevelBase& level);
  void Press(float now);
  void Aim(game::LevelBase& level);
  std::optional<glm::vec2> Target(game::LevelBase& level, const glm::vec2& from);
  bool HasArrived(const game::LevelBase& level, float now);
  void Release();

  float _rhythm, _degreesOff, _seconds;
  float _asked = -1, _begin = -1, _next = 0, _pressed = 0, _released = 0;  // real times
  float _alive = 0;  // when he last was; a revive is offered after it
  double _gameBegin = 0;
  size_t _opponents = 0;
  bool _isPressed = false;
  glm::vec2 _place{0};
  float _off = 0;
  std::optional<glm::vec2> _target;
  bool _isOnTheWay = false;                                           // he hits nobody there
  float _left = 0;                                                    // how far the weapon is from it
  std::mt19937 _chance{uint32_t(engine::Random::Range(0, 1 << 30))};  // the game's own chances stay as they are
};

/// The step of a script that lets such a player play the current level.
template <class Player>
engine::StepKind PlayerStep(const char* name, const char* help) {
  const auto make = [](std::span<const std::string> words, const engine::ScriptHooks&) -> engine::Step {
    std::array<float, 3> numbers{};
    for (size_t i = 0; i < numbers.size(); ++i) {
      const auto number = engine::ToNumber<float>(words[i]);
      if (!number) throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", words[i]));
      numbers[i] = *number;
    }
    return [player = std::shared_ptr<Player>(), numbers]() mutable {
      if (!player) player = std::make_shared<Player>(numbers[0], numbers[1], numbers[2]);
      return player->Play();
    };
  };
  return {name, {"RHYTHM", "DEGREES", "SECONDS"}, help, make};
}

}  // namespace gallery
