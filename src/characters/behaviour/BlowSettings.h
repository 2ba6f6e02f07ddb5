#pragma once
#include "core/time/TimeChangeInfo.h"
#include "feedback/GameImpactInfo.h"
#include "levels/camera/CameraInfo.h"

namespace game {

class DamageInfo;
class LevelBase;

/// What one kind of blow feels like to the player who deals it.
struct BlowInfo {
  VALUE(BlowInfo, DamageAffectDuration, DamageAffectDefaultTimeScale, DamageAffectShake, Zoom, Impact)
  float DamageAffectDuration = 0;  // real seconds in which nearly all stands still
  TimeChangeInfo DamageAffectDefaultTimeScale = TimeChangeInfo::To(1, 0.05f);  // after it
  CameraShakeInfo DamageAffectShake{0, 0, 0, true};
  float Zoom = 1;  // the picture jumps so much nearer
  GameImpactInfo Impact;
};

/// The first that fits counts, from the last blow of a fight to a light one.
class BlowSettings : public Asset {
  FIELDS(BlowSettings, Asset, DamageAffectTimeScale, MinDamageForceForAffect, Last, Kill, Head, Heavy, Light)
 public:
  TimeChangeInfo DamageAffectTimeScale = TimeChangeInfo::To(0.05f, 0);  // of all that stands still
  float MinDamageForceForAffect = 8;                                    // less is a light blow
  BlowInfo Last, Kill, Head, Heavy, Light;

  const BlowInfo& Of(const DamageInfo& info, const LevelBase& level) const;
};

}  // namespace game
