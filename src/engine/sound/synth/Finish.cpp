/*
 * Brings raw waves to a common loudness and turns them into 16-bit samples. Apply adds the room
 * first, so that its tail is measured too, then finds one gain for the whole sound from Loudness
 * and the highest peak.
 */
#include "engine/sound/synth/Finish.h"

#include "engine/sound/Filters.h"
#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

constexpr float kRate = float(kSoundRate);
constexpr float kStandard = -16;  // loudness of every sound before its own level
constexpr float kHighestPeak = 0.9f;

float ToDecibels(double power) { return power > 0 ? float(10 * std::log10(power)) : -120; }

}  // namespace

float Loudness(const Waves& waves) {
  // Moments of a fifth of a second that begin every twentieth, so a short blow is not split
  // between two.
  constexpr size_t kMoment = kSoundRate / 5, kStep = kMoment / 4;  // frames
  std::array<SoundFilter, 2> low, high;
  std::vector<double> steps;
  for (size_t channel = 0; channel < 2; ++channel) {
    low[channel].Tune(80, kRate);
    high[channel].Tune(1500, kRate);
  }
  for (size_t frame = 0; frame * 2 < waves.size(); ++frame) {
    if (frame % kStep == 0) steps.push_back(0);
    for (size_t channel = 0; channel < 2; ++channel) {
      const float sample = low[channel].High(waves[frame * 2 + channel]);
      // Tones well above 1500 Hz count about 1.6 times.
      const float weighted = sample + 0.6f * high[channel].High(sample);
      steps.back() += double(weighted) * double(weighted);
    }
  }
  double loudest = 0;
  for (size_t i = 0; i < steps.size(); ++i) {
    double sum = 0;
    for (size_t j = i; j < std::min(i + 4, steps.size()); ++j) sum += steps[j];
    loudest = std::max(loudest, sum);
  }
  // Always divided by a full moment: a sound of a twentieth of a second counts 6 dB less than a
  // longer one of the same strength.
  return ToDecibels(loudest / kMoment);
}

std::vector<int16_t> Finish::Apply(Waves waves) const {
  if (room > 0) {
    // Space for the tail: by default 0.8 * 0.6 = 0.48 seconds, in two channels.
    waves.resize(waves.size() + size_t(roomSeconds * kRoomHeard * kRate) * 2);
    const Waves dry = waves;
    Reverb(roomSeconds, kRate).Process(dry, waves, room, room);
  }
  float peak = 0;
  for (const float sample : waves) peak = std::max(peak, std::abs(sample));
  // A sound at -22 with level 0 needs 6 dB more, which is a gain of about 2.
  const float wanted = std::pow(10.f, (kStandard + level - Loudness(waves)) / 20);
  const float gain = std::min(wanted, peak > 0 ? 1.4f / peak : 0);  // some peaks are rounded off below

  // The last fiftieth of a second fades, or all of a shorter sound; a loop must keep its end as it
  // is.
  const size_t fade = isLoop ? 0 : std::min<size_t>(waves.size() / 2, kSoundRate / 50);
  std::vector<int16_t> data(waves.size());
  for (size_t i = 0; i < waves.size(); ++i) {
    float sample = kHighestPeak * Soften(waves[i] * gain);
    const size_t left = waves.size() / 2 - i / 2;
    if (left < fade) sample *= float(left) / float(fade);
    data[i] = int16_t(std::lround(sample * 32767));
  }
  return data;
}

}  // namespace engine
