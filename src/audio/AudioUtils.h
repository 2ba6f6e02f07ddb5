#pragma once
#include "core/utils/MathUtils.h"

namespace game {

class AudioEffectsConfig;
class AudioSystemSource;
class AudioSystemUnit;
struct EffectParameter;

/// Short ways to the audio system. Volumes go from 0 to 1; the mixer counts in decibels.
struct AudioUtils {
  static constexpr float MinVolumeThreshold = 0.001f;

  static float VolumeToDecibels(float volume);
  static float DecibelsToVolume(float decibels);
  static bool IsSilent(float volume) { return MathUtils::IsEquals(volume, 0.f, MinVolumeThreshold); }

  static AudioSystemSource* Play(AudioSystemUnit* unit);
  /// A loop that still fades out goes on from where it is: places that follow one another may share theirs.
  static AudioSystemSource* PlayOn(AudioSystemUnit* unit);
  static void Stop(AudioSystemUnit* unit);
  static void Stop(AudioSystemSource* source);
  static void Apply(const AudioEffectsConfig* effects, bool isForce);
  static void Reset(const AudioEffectsConfig* effects, bool isForce);
  static void Apply(const EffectParameter& parameter, bool isForce, const Callback<>& callback = {});
  static void Reset(const EffectParameter& parameter, bool isForce, const Callback<>& callback = {});
};

}  // namespace game
