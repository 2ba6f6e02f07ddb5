#pragma once
#include "engine/sound/Knobs.h"

namespace engine {

/// A piece of a group's sound, left and right in turn, and the knobs before and after it.
struct SoundPart {
  /// On its way from one to the other.
  struct Ramp {
    float from, step;
    float At(size_t sample) const { return from + step * float(sample); }
  };

  std::span<float> sound;
  const Knobs& before;
  const Knobs& after;

  Ramp Between(float from, float to) const { return {from, (to - from) / float(sound.size())}; }
  Ramp operator[](MixerKnob knob) const { return Between(before[knob], after[knob]); }
};

/// Changes the sound of a group in place. It remembers what it heard from one part to the next.
class SoundEffect {
 public:
  virtual ~SoundEffect() = default;
  virtual void Process(const SoundPart& part) = 0;
};

/// All that the knobs of a group do to its sounds, except for the volume.
class EffectChain {
 public:
  /// Whether knobs that stand so change anything.
  static bool IsOn(const Knobs& knobs);
  void Process(const SoundPart& part);

 private:
  static constexpr size_t kKinds = 11;
  std::array<std::unique_ptr<SoundEffect>, kKinds> _effects;
};

}  // namespace engine
