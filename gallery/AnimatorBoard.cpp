/*
 * Drives a figure's animator by parameters written as text, either pressed by the player or taken
 * from a timed tour. The tour starts on the first frame and goes round until the first press. Both
 * ways end in Show, which sets all parameters anew, so that nothing remains of the choice before.
 * OnAttack is apart from this and makes a copy of the weapon fly off.
 */
#include "engine/animation/Animator.h"
#include "engine/loop/Time.h"
#include "engine/objects/Method.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tween.h"

namespace gallery {

using namespace engine;

/// Lets the player choose what a figure does. Until somebody does, it shows all of it by itself.
class AnimatorBoard : public Component {
  FIELDS(AnimatorBoard, Component, _weapon, _reach, _tour)
 public:
  /// One parameter of the animator: "Throw", or "Speed=0.45". All others fall back to their start.
  void Press(const std::string& parameter) {
    // Ends the tour for good, as nothing sets this back.
    _isChosen = true;
    Show(parameter);
  }

  /// The weapon leaves the hand.
  void OnAttack() {
    if (!_weapon) return;
    SceneObject& flying = Instantiate(*_weapon, _weapon->GetTransform().Position(), _weapon->GetTransform().Rotation());
    const float side = GetTransform().Forward().x < 0 ? -1.f : 1.f;
    // The weapon covers 10 units a second whatever the reach: a reach of 9 takes 0.9 seconds, in
    // which it turns by 900 degrees.
    const float seconds = _reach / 10;
    Tween::Move(flying.GetTransform(), {side * _reach, 0, 0}, seconds).Relative().Ease(Ease::Linear);
    Tween::Rotate(flying.GetTransform(), {0, 0, -side * 1000 * seconds}, seconds, RotateMode::AddInWorld)
        .Ease(Ease::Linear);
    Destroy(flying, seconds);
    // The weapon in the hand shrinks almost to nothing while its copy flies, and has grown back
    // after 0.4 + 0.25 seconds.
    _weapon->GetTransform().SetLocalScale(glm::vec3(0.01f));
    Tween::Scale(_weapon->GetTransform(), glm::vec3(1), 0.25).Delay(0.4).Ease(Ease::OutBack);
  }

  void OnFrame() override {
    if (_tour.empty()) return;
    _waited += Time::Delta();
    if (!_isChosen && _waited >= _tour[_step].seconds) Go(_step + 1);
  }
  void OnFirstFrame() override {
    if (!_tour.empty()) Go(0);
  }

 private:
  struct Step {
    VALUE(Step, parameter, seconds)
    std::string parameter;
    float seconds = 1;
  };

  void Go(size_t step) {
    // Wraps round: in a tour of three, step 3 becomes 0. The tour must not be empty here, which
    // both callers check.
    _step = step % _tour.size();
    _waited = 0;
    Show(_tour[_step].parameter);
  }

  void Show(const std::string& wanted) {
    Animator& animator = *Owner().Get<Animator>();
    // In "Speed=0.45" the sign is at 5, so the name is "Speed" and the value 0.45. Without a sign
    // the whole text is the name and the value is 1. What follows the sign must be a number, or
    // std::stod throws.
    const size_t equals = wanted.find('=');
    const std::string name = wanted.substr(0, equals);
    for (const AnimatorParameter& one : animator.Parameters()) {
      const double value = one.name != name        ? one.start
                           : equals == wanted.npos ? 1
                                                   : std::stod(wanted.substr(equals + 1));
      switch (one.kind) {
        case AnimatorParameter::Kind::Bool:
          animator.SetBool(one.id, value != 0);
          break;
        case AnimatorParameter::Kind::Int:
          animator.SetInt(one.id, int(value));
          break;
        case AnimatorParameter::Kind::Float:
          animator.SetFloat(one.id, float(value));
          break;
        case AnimatorParameter::Kind::Trigger:
          // Triggers are only ever set here, so one with the value 0 is left alone.
          if (value != 0) animator.SetTrigger(one.id);
      }
    }
  }

  Ref<SceneObject> _weapon;
  float _reach = 9;  // how far it flies
  std::vector<Step> _tour;
  size_t _step = 0;
  float _waited = 0;
  bool _isChosen = false;
};
REGISTER(AnimatorBoard)
METHOD(AnimatorBoard, Press)
METHOD(AnimatorBoard, OnAttack)

}  // namespace gallery
