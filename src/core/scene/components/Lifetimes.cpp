/*
 * Shrinks an object evenly to zero: its first frame starts a wait, whose end starts the tween.
 */
#include "core/scene/components/Lifetimes.h"

#include "core/time/DelayManager.h"
#include "engine/tween/Tween.h"

namespace game {

REGISTER(ScalingObject)
REGISTER(AutoDestroyObject)
REGISTER(KeepAliveObject)
REGISTER(BuildObjectsLinker)

void ScalingObject::OnFirstFrame() {
  _delay = DelayManager::Instance().ExecuteInTime(_time, {this, &ScalingObject::Scale});
}
void ScalingObject::Scale() {
  Tween::Scale(GetTransform(), glm::vec3(0), double(_scaleDuration)).Ease(Ease::Linear).Target(*this);
}
void ScalingObject::OnDestroyed() {
  // Either the wait or the tween may be pending, and both refer to this component.
  _delay.Stop();
  Tween::KillAll(*this);
}

}  // namespace game
