#pragma once
#include "core/utils/MathUtils.h"

namespace game {

class AudioSystemSource;
class AudioSystemUnit;

/// Short ways to the audio system. Volumes go from 0 to 1; the mixer counts in decibels.
struct AudioUtils {
  static constexpr float MinVolumeThreshold = 0.001f;

  static float VolumeToDecibels(float volume);
  static float DecibelsToVolume(float decibels);
  static bool IsSilent(float volume) { return MathUtils::IsEquals(volume, 0.f, MinVolumeThreshold); }

  static AudioSystemSource* Play(AudioSystemUnit* unit);
  static void Stop(AudioSystemUnit* unit);
  static void Stop(AudioSystemSource* source);
};

}  // namespace game
