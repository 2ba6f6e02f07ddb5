#include "resources/views/exts/MotionRewardUiExts.h"

#include "core/collections/ListUtills.h"
#include "core/scene/components/Motions.h"

namespace game {

REGISTER(AnimateManualRewardUiExt)
REGISTER(AnimationInitRewardUiExt)
REGISTER(RotationSpeedRandomListRewardUiExt)
REGISTER(RotationSpeedRandomRangeRewardUiExt)
REGISTER(RotationStartValueRandomRangeRewardUiExt)

void IAnimationRewardView::SetShowDelay(float delay) {
  if (DynamicUiElementsSequence* show = Animation().ShowAnimation()) show->SetStartShowDelay(delay);
}

void AnimateManualRewardUiExt::PlayShowAnimation(const Played& callback) {
  _callback = callback;
  _animation.Show({this, &AnimateManualRewardUiExt::OnPlayed});
}
void AnimateManualRewardUiExt::PlayHideAnimation(const Played& callback) {
  _callback = callback;
  _animation.Hide({this, &AnimateManualRewardUiExt::OnPlayed});
}
void AnimateManualRewardUiExt::DisposeImpl() {
  _animation.Close();
  _callback = {};
}

void RotationSpeedRandomListRewardUiExt::InitializeImpl() {
  _rotationComponent->SetSpeed(ListUtills::GetRandomElement(_speedsRandom));
}
void RotationSpeedRandomRangeRewardUiExt::InitializeImpl() {
  _rotationComponent->SetSpeed(ListUtills::GetRandomElement(_speedRandom).RandomValue());
}
void RotationStartValueRandomRangeRewardUiExt::InitializeImpl() {
  const glm::quat rotation = FromAngles(_randomStartValue.RandomValue());
  if (_isLocal)
    _rotationPoint->SetLocalRotation(rotation);
  else
    _rotationPoint->SetRotation(rotation);
}

}  // namespace game
