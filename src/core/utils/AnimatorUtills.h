/*
 * Holds an animator parameter's name, with its value if it has one, as an object that can be
 * pushed to animators later. Pushing turns the name into a NameId and calls the matching setter.
 * AnimatorHelper applies one such object to a whole list, and can also put a random clip in place
 * of a default one.
 */
#pragma once
#include "core/collections/ListUtills.h"
#include "core/events/AnimationEventHandlers.h"
#include "engine/animation/Animator.h"

/// Parameters of animators as values of their own, for those who give one to many.
namespace game::AnimatorUtills {

struct AnimatorParameter {
  explicit AnimatorParameter(std::string name) : Name(std::move(name)) {}
  virtual ~AnimatorParameter() = default;
  virtual void PushToAnimator(Animator& animator) const = 0;
  std::string Name;
};

// The setter is a template argument, so one class serves bool, float and int. T must match the
// setter's parameter type.
template <class T, void (Animator::*Set)(NameId, T)>
struct AnimatorValue : AnimatorParameter {
  AnimatorValue(std::string name, T value) : AnimatorParameter(std::move(name)), Value(value) {}
  void PushToAnimator(Animator& animator) const override { (animator.*Set)(NameId(Name), Value); }
  T Value;
};
using Bool = AnimatorValue<bool, &Animator::SetBool>;
using Float = AnimatorValue<float, &Animator::SetFloat>;
using Int = AnimatorValue<int, &Animator::SetInt>;

struct Trigger : AnimatorParameter {
  using AnimatorParameter::AnimatorParameter;
  void PushToAnimator(Animator& animator) const override { animator.SetTrigger(NameId(Name)); }
};

struct AnimatorHelper {
  // Empty references in the list are skipped.
  static void AnimatorsSet(const std::vector<Ref<Animator>>& animators, const AnimatorParameter& parameter) {
    for (const auto& animator : animators)
      if (animator) parameter.PushToAnimator(*animator);
  }
  static bool HasParameter(const Animator& animator, NameId paramName) { return animator.HasParameter(paramName); }
  /// The animator plays one of the clips where it would play the default one.
  static void SetRandomAnimation(Animator& animator, const RandomAnimatorClipContainer& container) {
    // The default clip's name says what to replace, and an empty list has nothing to pick from, so
    // without either the animator stays as it is.
    if (container.DefaultClip && !container.Clips.empty())
      animator.ReplaceClip(container.DefaultClip->Name(), ListUtills::GetRandomElement(container.Clips));
  }
};

}  // namespace game::AnimatorUtills
