#include "core/loop/MainGameBehaviour.h"

#include "engine/platform/Device.h"
#include "engine/render/Properties.h"

namespace game {

REGISTER(MainGameBehaviour)

void MainGameBehaviour::OnCreated() {
  IsQuiting = false;
  _userId = Device::Id();
  Tasks::Unobserved().Add(this, &MainGameBehaviour::OnTaskFailed);
}

void MainGameBehaviour::OnTaskFailed(std::exception_ptr error) { log::Error("{}", Describe(error)); }

void MainGameBehaviour::AddUpdater(LoopUpdateType updateType, const Callback<>& callback) {
  if (updateType != LoopUpdateType::None) _updates[size_t(updateType)].Add(callback);
}

void MainGameBehaviour::RemoveUpdater(LoopUpdateType updateType, const Callback<>& callback) {
  if (updateType != LoopUpdateType::None) _updates[size_t(updateType)].Remove(callback);
}

void MainGameBehaviour::UpdateAll() {
  OftenUpdateEvent();
  SometimeUpdateEvent();
  RarelyUpdateEvent();
}

// Lateness is carried over, so the average rate stays one a period; a long frame is made up for one raise a frame.
bool MainGameBehaviour::IsDue(float& countdown, float period) const {
  countdown -= Time::UnscaledDelta();
  if (countdown > 0) return false;
  countdown += period;
  return true;
}

void MainGameBehaviour::OnFrame() {
  static const int unscaledTime = PropertyId("_UnscaledTime");
  GlobalProperties().Set(unscaledTime, glm::vec4(Time::Unscaled(), Time::UnscaledDelta(), 0, 0));
  if (IsDue(_oftenUpdateTime, OftenUpdateTime)) {
    OftenUpdateEvent();
    OnConditionRefresh();
  }
  if (IsDue(_sometimeUpdateTime, SometimeUpdateTime)) SometimeUpdateEvent();
  if (IsDue(_rarelyUpdateTime, RarelyUpdateTime)) RarelyUpdateEvent();
  UpdateEvent();
  _updates[size_t(LoopUpdateType::Default)].Invoke();
}

void MainGameBehaviour::OnPhysicsStep() {
  FixedUpdateEvent();
  _updates[size_t(LoopUpdateType::Fixed)].Invoke();
}

void MainGameBehaviour::OnLateFrame() {
  LateUpdateEvent();
  _updates[size_t(LoopUpdateType::Late)].Invoke();
}

void MainGameBehaviour::OnPause(bool paused) {
  // An error of one listener must not cost the player what the save would keep.
  RunGuarded("A pause", [&] { ApplicationPauseEvent(paused); });
  if (!paused) return;
  RunGuarded("An exit", [&] { ApplicationTryExitEvent(); });
  ApplicationTryExitEventForSaving();
}

}  // namespace game
