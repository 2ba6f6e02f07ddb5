#include "engine/sound/Knobs.h"

namespace engine {
namespace {

using enum MixerKnob;

struct KnobKind {
  MixerKnob knob;
  float least, most;
  float rest;
  bool isLevel = false;
};
constexpr KnobKind Level(MixerKnob knob, float rest, float most = 20) { return {knob, -80, most, rest, true}; }

constexpr KnobKind kKinds[]{
    Level(Volume, 0, 80),
    {Distortion, 0, 1, 0},
    {Pitch, 0.5f, 2, 1},
    {PitchWindow, 0.01f, 0.1f, 0.06f},
    {PitchOverlap, 2, 8, 2},
    {Lowpass, 20, 22000, 22000},
    {LowpassResonance, 1, 10, 1},
    {Highpass, 10, 20000, 10},
    {HighpassResonance, 1, 10, 1},
    Level(Equalizer, 0),
    {EqualizerCentre, 20, 20000, 1000},
    {EqualizerOctaves, 0.1f, 5, 1},
    Level(Flange, -80),
    Level(FlangeDry, 0),
    {FlangeDepth, 0, 1, 1},
    {FlangeRate, 0, 20, 0.3f},
    Level(Chorus, -80),
    Level(Chorus2, -80),
    Level(Chorus3, -80),
    Level(ChorusDry, 0),
    {ChorusDelay, 0.001f, 0.1f, 0.02f},
    {ChorusRate, 0, 20, 0.7f},
    {ChorusDepth, 0, 1, 0.2f},
    {ChorusFeedback, 0, 0.9f, 0},
    Level(Echo, -80),
    Level(EchoDry, 0),
    {EchoDelay, 0.01f, 2, 0.33f},
    {EchoDecay, 0, 0.95f, 0.5f},
    Level(Reverb, -80),
    Level(ReverbDry, 0),
    {ReverbSeconds, 0.1f, 20, 1.1f},
    {ReverbBrightness, 0.01f, 1, 0.55f},
    Level(ReverbEarly, -80),
    {ReverbEarlyDelay, 0, 0.3f, 0.01f},
    Level(ReverbLate, 0),
    {ReverbLateDelay, 0, 0.3f, 0},
    {ReverbDiffusion, 0, 1, 1},
    {ReverbDensity, 0, 1, 1},
    Level(ReverbHighs, 0),
    {ReverbHighsAbove, 20, 20000, 5000},
    Level(ReverbLows, 0),
    {ReverbLowsBelow, 20, 20000, 250},
    Level(Compressor, 0, 0),
    {CompressorAttack, 0.0001f, 0.5f, 0.01f},
    {CompressorRelease, 0.01f, 5, 0.1f},
    Level(CompressorGain, 0, 30),
    Level(Normalizer, 0, 60),
    {NormalizerFadeIn, 0.001f, 20, 5},
    Level(NormalizerFloor, -40, 0),
};

constexpr bool IsInOrder() {
  for (size_t i = 0; i < std::size(kKinds); ++i)
    if (size_t(kKinds[i].knob) != i) return false;
  return true;
}
static_assert(IsInOrder());

float Value(const KnobKind& kind, float value) {
  value = std::clamp(value, kind.least, kind.most);
  if (!kind.isLevel) return value;
  return value <= -80 ? 0 : std::pow(10.f, value / 20);
}

}  // namespace

const Knobs& Knobs::AtRest() {
  static const Knobs rest = [] {
    static_assert(std::size(kKinds) == kCount);
    Knobs knobs;
    for (const KnobKind& kind : kKinds) knobs._values[size_t(kind.knob)] = Value(kind, kind.rest);
    return knobs;
  }();
  return rest;
}

void Knobs::Turn(MixerKnob knob, float value) {
  float& now = _values[size_t(knob)];
  const float turned = Value(kKinds[size_t(knob)], value), rest = AtRest()[knob];
  if (knob == Volume || knob == Pitch)
    now *= turned;
  else if (std::abs(turned - rest) > std::abs(now - rest))
    now = turned;
}

void Knobs::Follow(const Knobs& wanted) {
  for (size_t i = 0; i < kCount; ++i) {
    const float end = wanted._values[i];
    float& now = _values[i];
    if (now == end) continue;
    now = (now + end) / 2;
    if (kKinds[i].isLevel || std::abs(now - end) < 0.001f * std::max(std::abs(end), 0.01f)) now = end;
  }
}

}  // namespace engine
