/*
 * Holds the one list of effects, with the knobs that switch each on, and runs a group's sound
 * through it. The chain keeps its effects by their place in that list, so the number of kinds here
 * and in the class must agree. An effect exists only while it is needed.
 */
#include "engine/sound/effects/SoundEffect.h"

#include "engine/sound/effects/Bands.h"
#include "engine/sound/effects/Delays.h"
#include "engine/sound/effects/Levels.h"
#include "engine/sound/effects/Room.h"

namespace engine {
namespace {

using enum MixerKnob;

// Knobs that merely shape an effect, such as the rate of a flanger, are not listed: alone they
// change nothing.
struct EffectKind {
  std::vector<MixerKnob> knobs;  // it works while one of them is not at rest
  std::unique_ptr<SoundEffect> (*make)();

  bool IsOn(const Knobs& now) const {
    return std::any_of(knobs.begin(), knobs.end(), [&](MixerKnob knob) { return !now.IsAtRest(knob); });
  }
};

template <class Effect>
EffectKind Of(std::vector<MixerKnob> knobs) {
  return {std::move(knobs), []() -> std::unique_ptr<SoundEffect> { return std::make_unique<Effect>(); }};
}

/// In the order in which a sound goes through them.
const std::array<EffectKind, 11>& Kinds() {
  // The order is heard: distortion comes before the filters, which can then soften what it adds,
  // and the normalizer sees the final level.
  static const std::array kinds{
      Of<DistortionEffect>({Distortion}),
      Of<PitchShifter>({Pitch}),
      Of<LowpassEffect>({Lowpass}),
      Of<HighpassEffect>({Highpass}),
      Of<EqualizerEffect>({Equalizer}),
      Of<FlangeEffect>({Flange, FlangeDry}),
      Of<ChorusEffect>({Chorus, Chorus2, Chorus3, ChorusDry}),
      Of<EchoEffect>({Echo, EchoDry}),
      Of<RoomEffect>({Reverb, ReverbDry}),
      Of<CompressorEffect>({Compressor, CompressorGain}),
      Of<NormalizerEffect>({Normalizer}),
  };
  return kinds;
}

}  // namespace

bool EffectChain::IsOn(const Knobs& knobs) {
  return std::any_of(Kinds().begin(), Kinds().end(), [&](const EffectKind& kind) { return kind.IsOn(knobs); });
}

void EffectChain::Process(const SoundPart& part) {
  for (size_t i = 0; i < kKinds; ++i) {
    const EffectKind& kind = Kinds()[i];
    std::unique_ptr<SoundEffect>& effect = _effects[i];
    // Both ends count, so an effect that is being turned off still runs through the part in which
    // its knobs glide to rest.
    if (!kind.IsOn(part.before) && !kind.IsOn(part.after)) {
      effect.reset();  // or what it has heard would come back minutes later
      continue;
    }
    if (!effect) effect = kind.make();
    effect->Process(part);
  }
}

}  // namespace engine
