/*
 * Builds the punch tweens, one on a rectangle's three-dimensional anchored position and one on the
 * local position of any target. Both take direction, vibrato and elasticity from their settings at
 * the moment the tween is made, and ignore the play direction.
 */
#include "ui/animation/kinds/Punch.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(AnchoredPunchUiTweenSettings)
REGISTER(PositionPunchUiTweenSettings)

Tween AnchoredPunchUiAnimationTween::MakeTween(AnimationTargetValueType, float seconds) {
  // Looked up for each play instead of being stored, so an absent target or rectangle just yields
  // an empty tween.
  RectTransform* rect = Target ? RectOf(*Target) : nullptr;
  if (!rect) return {};
  const AnchoredPunchUiTweenSettings& punch = PunchSettings();
  // The direction has two components; the added 0 keeps the jolt out of the depth.
  return Tween::Punch(rect, &RectTransform::AnchoredPosition3D, &RectTransform::SetAnchoredPosition3D,
                      glm::vec3(punch.PunchDirection, 0), seconds, punch.Vibrato, punch.Elasticity);
}

Tween PositionPunchUiAnimationTween::MakeTween(AnimationTargetValueType, float seconds) {
  if (!Target) return {};
  const PositionPunchUiTweenSettings& punch = PunchSettings();
  return Tween::Punch(&Target->GetTransform(), &Transform::LocalPosition, &Transform::SetLocalPosition,
                      punch.PunchDirection, seconds, punch.Vibrato, punch.Elasticity);
}

std::unique_ptr<UiAnimationTweenBase> AnchoredPunchUiTweenSettings::TweenImplementation() {
  return std::make_unique<AnchoredPunchUiAnimationTween>(*this);
}
std::unique_ptr<UiAnimationTweenBase> PositionPunchUiTweenSettings::TweenImplementation() {
  return std::make_unique<PositionPunchUiAnimationTween>(*this);
}

}  // namespace game
