/*
 * Picks the engine clock, and the matching step, for an update type.
 */
#include "core/time/TimeUtils.h"

namespace game {

double TimeUtils::CurrentTime(TimeUpdateType type) {
  switch (type) {
    case TimeUpdateType::Default:
      return Time::Scaled();
    case TimeUpdateType::Fixed:
      return Time::PhysicsTime();
    case TimeUpdateType::Unscaled:
      return Time::Unscaled();
    default:
      // None and values outside the enum read real time.
      return Time::Real();
  }
}

float TimeUtils::DeltaTime(TimeUpdateType type) {
  switch (type) {
    case TimeUpdateType::Default:
      return Time::Delta();
    case TimeUpdateType::Fixed:
      return Time::PhysicsStep();
    case TimeUpdateType::Unscaled:
      return Time::UnscaledDelta();
    default:
      // There is no step for real time: a sum of these deltas stands still while CurrentTime goes
      // on.
      return 0;
  }
}

}  // namespace game
