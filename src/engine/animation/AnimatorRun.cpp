#include "engine/Modules.h"
#include "engine/animation/Animator.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Task.h"
#include "engine/loop/Time.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Log.h"

namespace engine {

void Animator::Measure(float seconds) {
  const glm::vec3 place = GetTransform().Position();
  const glm::quat turn = GetTransform().Rotation();
  if (seconds > 0) {
    // Physics moves objects in steps of its own, so single frames would jump between none and twice the speed.
    const float share = std::min(seconds * 10, 1.f);
    glm::quat change = turn * glm::inverse(_lastTurn);
    if (change.w < 0) change = -change;
    _velocity = glm::mix(_velocity, (place - _lastPlace) / seconds, share);
    _angularVelocity = glm::mix(_angularVelocity, 2.f * glm::vec3(change.x, change.y, change.z) / seconds, share);
  }
  _lastPlace = place;
  _lastTurn = turn;
}

/// Moves all running animators.
class AnimatorRun {
 public:
  static void Join(Animator& animator) {
    _running.push_back(&animator);
    animator._runningAt = _running.size();
  }
  static void Leave(Animator& animator) {
    if (animator._runningAt) _running[animator._runningAt - 1] = nullptr;
    animator._runningAt = 0;
  }

  static void Run(bool onlyNew) {
    const size_t count = _running.size();
    for (size_t i = 0; i < count; ++i)
      if (Animator* one = _running[i]; one && (!onlyNew || one->_isNew)) {
        const float seconds = onlyNew ? 0 : one->_unscaled ? Time::UnscaledDelta() : Time::Delta();
        Guard(*one, [&] {
          if (!onlyNew) one->Measure(seconds);
          one->Move(seconds * one->_speed);
        });
      }
    for (size_t i = 0; i < count; ++i)
      if (Animator* one = _running[i]) Guard(*one, [&] { one->TellNews(); });
    if (onlyNew) return;
    std::erase(_running, nullptr);
    for (size_t i = 0; i < _running.size(); ++i) _running[i]->_runningAt = i + 1;
  }

 private:
  template <class F>
  static void Guard(Animator& animator, F&& work) {
    try {
      work();
    } catch (...) {
      log::Error("Animator of \"{}\": {}", animator.Owner().PathName(), Describe(std::current_exception()));
    }
  }

  static inline std::vector<Animator*> _running;  // by the time of joining; those that left leave a hole
};

void Animator::OnEnabled() {
  AnimatorRun::Join(*this);
  _isNew = true;
  _lastPlace = GetTransform().Position();
  _lastTurn = GetTransform().Rotation();
}

void Animator::OnDisabled() {
  AnimatorRun::Leave(*this);
  _velocity = _angularVelocity = glm::vec3(0);
  if (IsEnabled()) StartAnew();  // the object went to sleep; what is set until it wakes counts
}

void modules::Animators() {
  Frame::On(Phase::Animators, [] { AnimatorRun::Run(false); });
  // Those that woke since must not be drawn as they stood before.
  Frame::On(Phase::Layout, [] { AnimatorRun::Run(true); }, -100);
}

}  // namespace engine
