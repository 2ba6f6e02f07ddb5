#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"
#include "engine/render/particles/ParticleSystem.h"

namespace gallery {
namespace {

using namespace engine;

/// Plays the effect of its object again and again.
class Replay : public Component {
  FIELDS(Replay, Component, _every)
 public:
  void OnFrame() override {
    _wait -= Time::Delta();
    if (_wait > 0) return;
    _wait += _every;
    if (auto* effect = Owner().Get<ParticleSystem>()) effect->Play();
  }

 private:
  float _every = 1.5f;

  float _wait = 0.1f;
};
REGISTER(Replay)

/// Runs round in a circle, or to and fro when one half width is zero.
class Orbit : public Component {
  FIELDS(Orbit, Component, _size, _turnsPerSecond, _spin)
 public:
  void OnFirstFrame() override { _middle = GetTransform().LocalPosition(); }
  void OnFrame() override {
    const float angle = float(Time::Scaled()) * _turnsPerSecond * glm::two_pi<float>();
    GetTransform().SetLocalPosition(_middle + glm::vec3(std::cos(angle) * _size.x, std::sin(angle) * _size.y, 0));
    GetTransform().Turn({0, 0, _spin * Time::Delta()});
  }

 private:
  glm::vec2 _size{0.6f, 0.6f};
  float _turnsPerSecond = 0.8f;
  float _spin = 0;  // degrees by second

  glm::vec3 _middle{0};
};
REGISTER(Orbit)

}  // namespace
}  // namespace gallery
