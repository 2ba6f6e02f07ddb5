/*
 * Plays the group animations found below a target as one tween. The list is gathered anew for each
 * jump and each play, so children added or removed in between are respected; without a target it
 * is empty and nothing moves.
 */
#include "ui/animation/kinds/Children.h"

namespace game {

REGISTER(ChildrenTweenContainer)
REGISTER(ChildrenTweenSettings)

namespace {

class ChildrenTween : public UiAnimationTween<ChildrenTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    for (DynamicUiElementsSequence* child : GetChildrenTweens()) child->ForceSetTargetValue(direction);
  }

 protected:
  // The seconds stay unused, since each child's own settings say how long it takes.
  Tween MakeTween(AnimationTargetValueType direction, float) override {
    const ChildrenTweenSettings& settings = KindSettings();
    const Sequence sequence(this);
    float delay = 0;
    for (DynamicUiElementsSequence* child : GetChildrenTweens()) {
      const Sequence play = child->Animate(direction);
      play.Delay(delay);
      TweenUtils::AddTween(sequence, play, settings.ChildrenSequenceType);
      // With 0.1 between them, three children get delays of 0, 0.1 and 0.2.
      delay += settings.ChildrenDelayBetween;
    }
    return sequence;
  }

 private:
  std::vector<DynamicUiElementsSequence*> GetChildrenTweens() const {
    std::vector<DynamicUiElementsSequence*> result;
    if (!Target) return result;
    for (const IChildTween* child : Target->GetAllInTree<IChildTween>())
      if (DynamicUiElementsSequence* dynamic = child->ChildTweenDynamic()) result.push_back(dynamic);
    return result;
  }
};

}  // namespace

std::unique_ptr<UiAnimationTweenBase> ChildrenTweenSettings::TweenImplementation() {
  return std::make_unique<ChildrenTween>(*this);
}

}  // namespace game
