#pragma once
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

/// Has an animation that an object above it plays with those of its siblings.
class IChildTween {
 public:
  virtual ~IChildTween() = default;
  virtual DynamicUiElementsSequence* ChildTweenDynamic() const = 0;
};

class ChildrenTweenContainer : public Component, public IChildTween {
  FIELDS(ChildrenTweenContainer, Component, _dynamic)
 public:
  DynamicUiElementsSequence* ChildTweenDynamic() const override { return _dynamic; }

 private:
  Ref<DynamicUiElementsSequence> _dynamic;
};

/// Plays the animations of all that stand below the target at that moment.
class ChildrenTweenSettings : public UiTweenSettings {
  FIELDS(ChildrenTweenSettings, UiTweenSettings, ChildrenDelayBetween, ChildrenSequenceType)
 public:
  float ChildrenDelayBetween = 0;  // seconds that each one starts later than the one before
  TweenSequenceType ChildrenSequenceType = TweenSequenceType::Parallel;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

}  // namespace game
