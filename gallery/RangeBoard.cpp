#include "characters/Character.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"

namespace gallery {
namespace {

using namespace game;

/// Attacks this way whenever his weapon is ready.
class Marksman : public CharacterImplementation {
  FIELDS(Marksman, CharacterImplementation, _direction, _pause)
 public:
  void StartLevel() override { Shoot(); }

 private:
  Task<> Shoot() {
    CharacterWeaponControllerGame& weapons = *Character().CharacterWeaponController();
    co_await Seconds(0.5);
    weapons.StartAttack();
    while (true) {
      co_await Until([&weapons] { return weapons.IsWeaponReady(); });
      weapons.Attack({glm::normalize(_direction), 1, true});
      co_await NextFrame();
      if (_pause <= 0) continue;
      weapons.FinishAttack();
      co_await Seconds(double(_pause));
      weapons.StartAttack();
      co_await Seconds(0.6);
    }
  }

  glm::vec2 _direction{-1, 0};
  float _pause = 0;  // of one who throws his weapon, until he is with it again
};

/// Runs to and fro.
class Runner : public CharacterImplementation {
  FIELDS(Runner, CharacterImplementation, _way, _speed)
 public:
  void Initialize() override { _start = Character().GetTransform().Position().x; }
  void StartLevel() override { Character().SwitchConstraints(true); }
  void Refresh() override {
    Body& body = Character().CharacterRagdollController()->MainEntity().Rigidbody();
    const float x = Character().GetTransform().Position().x;
    if ((x - _start) * _way > std::abs(_way) * std::abs(_way)) _direction = -1;
    if ((x - _start) * _way < 0) _direction = 1;
    const float speed = _speed * float(_direction) * (_way < 0 ? -1.f : 1.f);
    body.SetVelocity({speed, body.Velocity().y, 0});
    Character().GetTransform().SetAngles({0, speed < 0 ? -70 : 70, 0});
  }

 private:
  float _way = -3;
  float _speed = 2.5f;
  float _start = 0;
  int _direction = 1;
};

/// Gets up again, however often it is hit.
class Target : public CharacterImplementation {
  FIELDS(Target, CharacterImplementation)
 public:
  void Initialize() override { _start = Character().GetTransform().Position(); }
  void FinishDamaged() override { GetUp(); }

 private:
  Task<> GetUp() {
    co_await Seconds(0.4);
    if (Character().IsDamaged()) co_return;
    Character().CharacterRagdollController()->MainEntity().SetPosition(_start);
    Character().SetCharacterState(CharacterState::Idle);
  }

  glm::vec3 _start{0};
};

/// Falls from his place like a sack, again and again.
class Tumbler : public CharacterImplementation {
  FIELDS(Tumbler, CharacterImplementation, _pause)
 public:
  void StartLevel() override { Tumble(); }

 private:
  Task<> Tumble() {
    const glm::vec3 start = Character().GetTransform().Position();
    while (true) {
      co_await Seconds(double(_pause));
      Character().FinishDamage();
      Character().CharacterRagdollController()->MainEntity().SetPosition(start);
      Character().SetCharacterState(CharacterState::Idle);
      co_await Seconds(0.3);
      Character().SetCharacterState(CharacterState::Falling);
    }
  }

  float _pause = 2.5f;
};

/// Throws one weapon after another, without a hand.
class AxeThrower : public Component {
  FIELDS(AxeThrower, Component, _axe, _velocity, _pause)
 public:
  void OnFirstFrame() override { Throw(); }

 private:
  Task<> Throw() {
    while (true) {
      co_await Seconds(double(_pause));
      SceneObject& axe = Instantiate(*_axe, Owner().Parent());
      axe.GetTransform().SetPosition(GetTransform().Position() + glm::vec3(0, 0.8f, 0));
      axe.Get<Body>()->SetVelocity(_velocity);
      axe.Get<Body>()->SetAngularVelocity({0, 0, 700});
      Destroy(axe, _pause);
    }
  }

  Ref<SceneObject> _axe;
  glm::vec3 _velocity{-12, 2, 0};
  float _pause = 2;
};

REGISTER(Tumbler)
REGISTER(AxeThrower)
REGISTER(Marksman)
REGISTER(Runner)
REGISTER(Target)

}  // namespace
}  // namespace gallery
