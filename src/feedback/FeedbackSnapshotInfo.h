#pragma once
#include "audio/AudioUtils.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "feedback/HapticManager.h"

namespace game {

/// Changes what the whole game sounds and feels like for as long as something lasts.
struct FeedbackSnapshotInfo {
  VALUE(FeedbackSnapshotInfo, AudioEffect, HapticEffect)
  Ref<AudioEffectsConfig> AudioEffect;
  Ref<HapticEffectConfig> HapticEffect;

  void Apply() const {
    if (AudioEffect) AudioUtils::Apply(AudioEffect, false);
    if (HapticEffect) HapticUtils::Apply(*HapticEffect, false);
  }
  void Reset() const {
    if (AudioEffect) AudioUtils::Reset(AudioEffect, false);
    if (HapticEffect) HapticUtils::Reset(*HapticEffect, false);
  }
};

}  // namespace game
