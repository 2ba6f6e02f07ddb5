#pragma once
#include <random>

#include "core/Engine.h"
#include "engine/maths/Number.h"
#include "engine/maths/Random.h"
#include "engine/platform/script/Step.h"

namespace game {
class Character;
class LevelBase;
}  // namespace game

namespace gallery {

/// Plays the current level as somebody does who sees the picture and has a finger: presses in a rhythm of seconds, aims
/// some degrees off, and has to be through by some time. Throws at the nearest one who stands.
class SimulatedPlayer {
 public:
  SimulatedPlayer(float rhythm, float degreesOff, float seconds)
      : _rhythm(rhythm), _degreesOff(degreesOff), _seconds(seconds) {}
  virtual ~SimulatedPlayer() = default;

  /// True when the level is over.
  bool Play();

 protected:
  /// Whether this is the moment to press.
  virtual bool IsTimeToPress(const game::LevelBase&) { return true; }
  /// A place in the world to throw at.
  virtual std::optional<glm::vec3> ChooseTarget(const game::LevelBase& level);

 private:
  bool Finish(game::LevelBase& level);
  void Press();
  void Aim(const game::LevelBase& level);
  void Release();

  float _rhythm, _degreesOff, _seconds;
  float _begin = -1, _next = 0;
  double _gameBegin = 0;
  bool _isPressed = false;
  glm::vec2 _place{0};
  float _off = 0;
  std::mt19937 _chance{uint32_t(engine::Random::Range(0, 1 << 30))};  // the game's own chances stay as they are
};

/// The step of a script that lets such a player play the current level.
template <class Player>
engine::StepKind PlayerStep(const char* name, const char* help) {
  return {name,
          {"RHYTHM", "DEGREES", "SECONDS"},
          help,
          [](std::span<const std::string> words, const engine::ScriptHooks&) -> engine::Step {
            std::array<float, 3> numbers{};
            for (size_t i = 0; i < numbers.size(); ++i) {
              const auto number = engine::ToNumber<float>(words[i]);
              if (!number) throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", words[i]));
              numbers[i] = *number;
            }
            return [player = std::shared_ptr<SimulatedPlayer>(), numbers]() mutable {
              if (!player) player = std::make_shared<Player>(numbers[0], numbers[1], numbers[2]);
              return player->Play();
            };
          }};
}

}  // namespace gallery
