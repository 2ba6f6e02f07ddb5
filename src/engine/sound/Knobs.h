#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// What can be turned at a group of the mixer. Levels are in dB, where -80 and below is silence; times in seconds,
/// frequencies in Hz. The least and the usual stand in Knobs.cpp.
enum class MixerKnob : uint8_t {
  Volume,
  Distortion,         // 0 to 1: how rough it becomes
  Pitch,              // 0.5 to 2: lower or higher, at the same pace
  PitchWindow,        // long keeps low tones whole, short keeps beats sharp
  PitchOverlap,       // from 2: how many pieces sound at a time
  Lowpass,            // what lies above is taken away
  LowpassResonance,   // 1 to 10: how much what lies at the cutoff is lifted
  Highpass,           // what lies below is taken away
  HighpassResonance,  // as above
  Equalizer,          // level of a band
  EqualizerCentre,
  EqualizerOctaves,  // how broad it is
  Flange,            // level of a copy that is a moment late, so that some tones meet their opposite
  FlangeDry,         // level of the sound itself, as for all that follow
  FlangeDepth,       // 0 to 1: how far the moment changes
  FlangeRate,        // how often
  Chorus,            // levels of three more voices that are never quite together
  Chorus2,
  Chorus3,
  ChorusDry,
  ChorusDelay,
  ChorusRate,
  ChorusDepth,     // 0 to 1, of the delay
  ChorusFeedback,  // 0 to 1: how much of them is heard once more
  Echo,
  EchoDry,
  EchoDelay,
  EchoDecay,  // 0 to 1: what is left from one time to the next
  Reverb,     // level of a room around it
  ReverbDry,
  ReverbSeconds,      // until it is quiet
  ReverbBrightness,   // 0 to 1: how much of the highs each wall gives back
  ReverbEarly,        // level of the first walls
  ReverbEarlyDelay,   // how far they are
  ReverbLate,         // level of all that follows
  ReverbLateDelay,    // when it begins
  ReverbDiffusion,    // 0 to 1: how soon single echoes become one sound
  ReverbDensity,      // 0 to 1: how many ways there are through the room
  ReverbHighs,        // level of its high tones
  ReverbHighsAbove,   // where they begin
  ReverbLows,         // level of its low tones
  ReverbLowsBelow,    // where they end
  Compressor,         // what is louder comes out with a quarter of the difference, in dB
  CompressorAttack,   // how fast it takes hold
  CompressorRelease,  // and lets go
  CompressorGain,     // level afterwards
  Normalizer,         // how much quiet sound is lifted at most, to be as loud as all else
  NormalizerFadeIn,   // how fast
  NormalizerFloor,    // what is quieter is left alone
};
ENUM(MixerKnob, Volume, Distortion, Pitch, PitchWindow, PitchOverlap, Lowpass, LowpassResonance, Highpass,
     HighpassResonance, Equalizer, EqualizerCentre, EqualizerOctaves, Flange, FlangeDry, FlangeDepth, FlangeRate,
     Chorus, Chorus2, Chorus3, ChorusDry, ChorusDelay, ChorusRate, ChorusDepth, ChorusFeedback, Echo, EchoDry,
     EchoDelay, EchoDecay, Reverb, ReverbDry, ReverbSeconds, ReverbBrightness, ReverbEarly, ReverbEarlyDelay,
     ReverbLate, ReverbLateDelay, ReverbDiffusion, ReverbDensity, ReverbHighs, ReverbHighsAbove, ReverbLows,
     ReverbLowsBelow, Compressor, CompressorAttack, CompressorRelease, CompressorGain, Normalizer, NormalizerFadeIn,
     NormalizerFloor)

/// Where all knobs of a group stand. Levels are held as factors.
class Knobs {
 public:
  /// As they change nothing.
  static const Knobs& AtRest();
  float operator[](MixerKnob knob) const { return _values[size_t(knob)]; }
  bool IsAtRest(MixerKnob knob) const { return (*this)[knob] == AtRest()[knob]; }
  /// When several turn the same one, volumes and pitches multiply; of all others the one furthest from rest counts.
  void Turn(MixerKnob knob, float value);
  /// A step of a block towards these: levels are there at once, all else glides.
  void Follow(const Knobs& wanted);

 private:
  static constexpr size_t kCount = size_t(MixerKnob::NormalizerFloor) + 1;
  std::array<float, kCount> _values{};
};

}  // namespace engine
