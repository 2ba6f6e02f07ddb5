/*
 * Three effects that run each channel through a filter of its own, in place. They differ in the
 * knobs they read and in the kind of filter they ask for.
 */
#include "engine/sound/effects/Bands.h"

#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

using enum MixerKnob;

constexpr float kFlat = 0.707f;  // sharpness of a filter that lifts nothing

// Tunes once per part, to where the knobs stand at its end. The channels lie interleaved, so each
// filter takes every second sample and remembers only its own side.
template <class F>
void Filter(std::array<SoundFilter, 2>& filters, std::span<float> sound, float cutoff, float sharpness, F&& filter) {
  for (size_t channel = 0; channel < 2; ++channel) {
    filters[channel].Tune(cutoff, kSoundRate, sharpness);
    for (size_t i = channel; i < sound.size(); i += 2) sound[i] = filter(filters[channel], sound[i]);
  }
}

}  // namespace

void LowpassEffect::Process(const SoundPart& part) {
  Filter(_filters, part.sound, part.after[Lowpass], kFlat * part.after[LowpassResonance],
         [](SoundFilter& filter, float sample) { return filter.Low(sample); });
}

void HighpassEffect::Process(const SoundPart& part) {
  Filter(_filters, part.sound, part.after[Highpass], kFlat * part.after[HighpassResonance],
         [](SoundFilter& filter, float sample) { return filter.High(sample); });
}

void EqualizerEffect::Process(const SoundPart& part) {
  const float level = std::max(part.after[Equalizer], 0.001f);
  // The band's upper edge against its lower: one octave gives 2, and at level 1 a sharpness of
  // 1.41.
  const float width = std::exp2(part.after[EqualizerOctaves]);
  Filter(_filters, part.sound, part.after[EqualizerCentre], std::sqrt(width * level) / (width - 1),
         [level](SoundFilter& filter, float sample) { return filter.Bell(sample, level); });
}

}  // namespace engine
