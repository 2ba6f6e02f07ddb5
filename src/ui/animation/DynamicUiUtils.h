#pragma once
#include "ui/animation/UiTweenSettings.h"

namespace game {

class DynamicUiElement;

/// An element of a group. In assets "#Window", or ["#Window", 0.1] with its delay.
struct DynamicUiElementInfo {
  VALUE(DynamicUiElementInfo, AnimationTween, Delay, SequenceType, TimeScale)
  Ref<DynamicUiElement> AnimationTween;
  float Delay = 0;
  /// `None` plays by itself: the group does not wait for it.
  TweenSequenceType SequenceType = TweenSequenceType::Parallel;
  float TimeScale = 1;  // only of one that plays by itself
};

struct DynamicUiSequenceInfo {
  VALUE(DynamicUiSequenceInfo, CommonDelay, CommonHideDelay, ElementInfos)
  // Added to the delay of every element.
  float CommonDelay = 0;
  float CommonHideDelay = 0;
  std::vector<DynamicUiElementInfo> ElementInfos;
};

/// What elements and their groups share.
struct DynamicUiUtils {
  /// 0 plays once, as 1 does; a negative count has no end.
  static int LoopsCount(int count) { return count > 1 || count < 0 ? count : 1; }
  /// 0 counts as 1: it would never end.
  static float TimeScale(float scale);

  static void Setup(const std::vector<DynamicUiElementInfo>& elements);
  static void ForceSetTargetValue(const DynamicUiSequenceInfo& info, AnimationTargetValueType direction);
  static void Hide(const std::vector<DynamicUiElementInfo>& elements);

  /// Plays the elements as one sequence, each from the opposite values. It ends with its owner.
  static Sequence Animate(Object& owner, const DynamicUiSequenceInfo& info, AnimationTargetValueType direction,
                          bool isUnscaled, const Callback<>& callback);
  static Sequence Animate(Object& owner, const std::vector<DynamicUiElementInfo>& elements,
                          AnimationTargetValueType direction, bool isUnscaled, float commonDelay,
                          const Callback<>& callback);
};

}  // namespace game
