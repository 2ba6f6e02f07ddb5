#include "engine/sound/effects/Levels.h"

#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

using enum MixerKnob;

/// How much of the way is made with each frame, to be nearly there after so many seconds.
float Pace(float seconds) { return 1 - std::exp(-1 / (seconds * kSoundRate)); }

/// Of both sides at once, so that nothing moves from one to the other.
float Peak(std::span<const float> sound, size_t frame) {
  return std::max(std::abs(sound[frame]), std::abs(sound[frame + 1]));
}

}  // namespace

void DistortionEffect::Process(const SoundPart& part) {
  const auto drive = [](float strength) { return 1 + 24 * strength; };
  const auto keep = [](float driven) { return std::pow(driven, -0.6f); };
  const float from = drive(part.before[Distortion]), to = drive(part.after[Distortion]);
  const auto driven = part.Between(from, to), gain = part.Between(keep(from), keep(to));
  for (size_t i = 0; i < part.sound.size(); ++i) part.sound[i] = std::tanh(part.sound[i] * driven.At(i)) * gain.At(i);
}

void CompressorEffect::Process(const SoundPart& part) {
  const auto threshold = part[Compressor], gain = part[CompressorGain];
  const float attack = Pace(part.after[CompressorAttack]), release = Pace(part.after[CompressorRelease]);
  for (size_t i = 0; i < part.sound.size(); i += 2) {
    const float peak = Peak(part.sound, i);
    _level += (peak - _level) * (peak > _level ? attack : release);
    const float over = std::sqrt(std::max(1.f, _level / std::max(threshold.At(i), 0.0001f)));
    const float keep = gain.At(i) / (over * std::sqrt(over));  // a quarter of the difference, in dB
    part.sound[i] *= keep;
    part.sound[i + 1] *= keep;
  }
}

void NormalizerEffect::Process(const SoundPart& part) {
  constexpr float kFull = 0.7f;  // higher peaks are bent on the way out
  static const float forget = 1 - Pace(2);
  const auto most = part[Normalizer];
  const float fadeIn = Pace(part.after[NormalizerFadeIn]), floor = part.after[NormalizerFloor];
  for (size_t i = 0; i < part.sound.size(); i += 2) {
    const float peak = Peak(part.sound, i);
    _peak = std::max(peak, _peak * forget);
    const float wanted = _peak > floor ? std::clamp(kFull / _peak, 1.f, most.At(i)) : 1;
    _gain = std::min(_gain + (wanted - _gain) * fadeIn, most.At(i));
    if (_gain * peak > kFull) _gain = std::max(1.f, kFull / peak);
    part.sound[i] *= _gain;
    part.sound[i + 1] *= _gain;
  }
}

}  // namespace engine
