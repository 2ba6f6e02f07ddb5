#pragma once
#include "engine/pch.h"

namespace engine {

constexpr float kPi = 3.14159265f;

/// Leaves quiet sound alone and bends loud peaks, which stay below 1.
float Soften(float sample);

/// A filter whose cutoff may move while it works. One channel; 12 dB an octave.
struct SoundFilter {
  /// `sharpness` above 0.7 lifts what lies at the cutoff.
  void Tune(float cutoff, float rate, float sharpness = 0.707f) {
    const float g = std::tan(kPi * std::min(cutoff / rate, 0.49f));
    _damping = 1 / sharpness;
    _a1 = 1 / (1 + g * (g + _damping));
    _a2 = g * _a1;
    _a3 = g * _a2;
  }
  float Low(float in) { return Step(in).low; }
  float High(float in) {
    const Bands bands = Step(in);
    return in - _damping * bands.band - bands.low;
  }
  /// The cutoff itself comes out at this level, and what lies far from it as it was.
  float Bell(float in, float level) { return in + _damping * (level - 1) * Step(in).band; }

 private:
  struct Bands {
    float band, low;
  };
  Bands Step(float in) {
    const float v3 = in - _s2;
    const float band = _a1 * _s1 + _a2 * v3;
    const float low = _s2 + _a2 * _s1 + _a3 * v3;
    _s1 = 2 * band - _s1;
    _s2 = 2 * low - _s2;
    return {band, low};
  }
  float _damping = 1, _a1 = 0, _a2 = 0, _a3 = 0;
  float _s1 = 0, _s2 = 0;
};

/// The echo of a room: eight delay lines that feed one another.
class Reverb {
 public:
  /// Seconds until the room is quiet.
  Reverb(float seconds, float rate);
  /// All but the seconds from 0 to 1: how much of the highs each wall gives back, how soon echoes become one sound, and
  /// how many ways there are.
  void Tune(float seconds, float brightness, float diffusion, float density);
  /// Adds the room's answer to `in` to `out`, both left and right in turn, while its level moves from one to the other.
  void Process(std::span<const float> in, std::span<float> out, float level, float toLevel);

 private:
  static constexpr size_t kLines = 8;
  std::array<std::vector<float>, kLines> _lines;
  std::array<size_t, kLines> _at{};
  std::array<float, kLines> _keep{};
  std::array<float, kLines> _soft{};
  float _rate, _brightness = 0, _mix = 0;
};

}  // namespace engine
