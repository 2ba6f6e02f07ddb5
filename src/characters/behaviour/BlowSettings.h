#pragma once
#include "core/time/TimeChangeInfo.h"
#include "feedback/GameImpactInfo.h"
#include "levels/camera/CameraInfo.h"

namespace game {

class DamageInfo;
class LevelBase;

/// What one kind of blow feels like to the player who deals it.
struct BlowInfo {
  VALUE(BlowInfo, Pause, Back, Shake, Zoom, Impact)
  float Pause = 0;                                     // real seconds in which nearly all stands still
  TimeChangeInfo Back = TimeChangeInfo::To(1, 0.05f);  // after it
  CameraShakeInfo Shake{0, 0, 0, true};
  float Zoom = 1;  // the picture jumps as near as this, and back
  GameImpactInfo Impact;
};

/// The first that fits counts, from the last blow of a fight to a light one.
class BlowSettings : public Asset {
  FIELDS(BlowSettings, Asset, Last, Kill, Head, Heavy, Light, HeavyForce)
 public:
  BlowInfo Last, Kill, Head, Heavy, Light;
  float HeavyForce = 8;

  const BlowInfo& Of(const DamageInfo& info, const LevelBase& level) const;
};

}  // namespace game
