#pragma once
#include "engine/animation/AnimatorController.h"
#include "engine/objects/Component.h"

namespace engine {

/// Moves an object and what is below it by the states of its controller. Runs after the tweens; then all animators tell
/// what happened: states entered and left, events in clips.
///
/// A field that any clip of the controller moves belongs to the animator: in states that don't mention it, it stands as
/// it did at first. Disabling the component holds everything where it is; deactivating the object takes parameters and
/// states back to their start.
class Animator : public Component {
  FIELDS(Animator, Component, _controller, _avatar, _speed, _unscaled)
 public:
  Animator();
  ~Animator() override;

  // Parameters go by name or by the name's id. Unknown ones are reported once and otherwise ignored.
  const std::vector<AnimatorParameter>& Parameters() const;
  bool HasParameter(NameId id) const;
  void SetBool(NameId id, bool value) { Set(id, AnimatorParameter::Kind::Bool, value); }
  void SetInt(NameId id, int value) { Set(id, AnimatorParameter::Kind::Int, value); }
  void SetFloat(NameId id, float value) { Set(id, AnimatorParameter::Kind::Float, double(value)); }
  void SetTrigger(NameId id) { Set(id, AnimatorParameter::Kind::Trigger, 1); }
  void ResetTrigger(NameId id) { Set(id, AnimatorParameter::Kind::Trigger, 0); }
  bool GetBool(NameId id) const { return Get(id, AnimatorParameter::Kind::Bool) != 0; }
  int GetInt(NameId id) const { return int(Get(id, AnimatorParameter::Kind::Int)); }
  float GetFloat(NameId id) const { return float(Get(id, AnimatorParameter::Kind::Float)); }

  /// At once and from its beginning, unless a progress (0 to 1) is given. Layer -1 is the first that has this state.
  void Play(std::string_view state, int layer = -1, float progress = -INFINITY);
  /// The pose in which everything stands now, whoever put it there, gives way to what plays within so many seconds.
  void BlendFromHere(float seconds);
  /// Puts everything at rest, looks for all objects anew, and starts as at first. Shows with the next frame or
  /// `Evaluate`.
  void Rebind();
  /// Moves on by so many seconds, shows the result and tells what happened, all within the call.
  void Evaluate(float seconds);

  /// This animator plays another clip wherever its controller names the one that is called so; none takes it back.
  void ReplaceClip(std::string_view name, const AnimationClip* clip);
  void SetController(AnimatorController* controller);
  AnimatorController* Controller() const { return _controller; }
  /// Finds the parts of poses instead of the clips' own avatars.
  void SetAvatar(Avatar* avatar);
  Avatar* GetAvatar() const { return _avatar; }

  float Speed() const { return _speed; }
  void SetSpeed(float speed) { _speed = std::max(speed, 0.f); }
  void SetLayerWeight(int layer, float weight);
  /// What plays on a layer, or is being blended in.
  AnimatorStateInfo State(int layer = 0) const;
  /// This animator's copy of a behaviour that a state lists.
  template <class T>
  T* GetBehaviour() const;

  /// Of its object in the world, smoothed over some frames; the turn as an axis with radians a second.
  const glm::vec3& Velocity() const { return _velocity; }
  const glm::vec3& AngularVelocity() const { return _angularVelocity; }

  /// Before physics or anybody else moves what stands at rest.
  void OnCreated() override { Bind(); }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFieldsSet() override;

 private:
  friend class AnimatorRun;
  struct Work;
  Work* GetWork() const;
  void Set(NameId id, AnimatorParameter::Kind kind, double value);
  double Get(NameId id, AnimatorParameter::Kind kind) const;
  int FindParameter(NameId id, AnimatorParameter::Kind kind) const;
  std::vector<StateBehaviour*> Behaviours() const;
  void Bind();
  void StartAnew();
  void Move(float seconds);
  void TellNews();
  void Measure(float seconds);

  Ref<AnimatorController> _controller;
  Ref<Avatar> _avatar;
  float _speed = 1;
  bool _unscaled = false;  // runs on while game time is slow or stands

  mutable std::shared_ptr<Work> _work;  // made when first needed
  glm::vec3 _velocity{0}, _angularVelocity{0};
  glm::vec3 _lastPlace{0};
  glm::quat _lastTurn{1, 0, 0, 0};
  size_t _runningAt = 0;  // in the list of running animators, plus one
  bool _isNew = false;    // enabled and not shown yet
};

template <class T>
T* Animator::GetBehaviour() const {
  for (StateBehaviour* behaviour : Behaviours())
    if (T* wanted = dynamic_cast<T*>(behaviour)) return wanted;
  return nullptr;
}

}  // namespace engine
