#include "engine/sound/Filters.h"

namespace engine {

float Soften(float sample) {
  constexpr float kKnee = 0.7f;
  const float size = std::abs(sample);
  if (size <= kKnee) return sample;
  return std::copysign(kKnee + (1 - kKnee) * std::tanh((size - kKnee) / (1 - kKnee)), sample);
}

Reverb::Reverb(float seconds, float rate) : _rate(rate) {
  // Lengths without common factors, so that the echoes do not fall together.
  constexpr std::array<float, kLines> kSeconds{0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0531f, 0.0613f, 0.0677f, 0.0743f};
  for (size_t i = 0; i < kLines; ++i) _lines[i].resize(size_t(kSeconds[i] * rate));
  Tune(seconds, 0.55f, 1, 1);
}

void Reverb::Tune(float seconds, float brightness, float diffusion, float density) {
  const size_t ways = 2 + size_t(density * (kLines - 2));
  for (size_t i = 0; i < kLines; ++i)
    _keep[i] = i < ways ? std::pow(0.001f, float(_lines[i].size()) / _rate / seconds) : 0;
  _brightness = brightness;
  _mix = 2 * diffusion / float(ways);
}

void Reverb::Process(std::span<const float> in, std::span<float> out, float level, float toLevel) {
  constexpr float kGain = 0.35f;
  const float brightness = _brightness, mix = _mix;
  const size_t frames = in.size() / 2;
  for (size_t frame = 0; frame < frames; ++frame) {
    std::array<float, kLines> heard;
    float sum = 0;
    for (size_t i = 0; i < kLines; ++i) {
      // High tones die first, as between real walls.
      _soft[i] += brightness * (_lines[i][_at[i]] - _soft[i]);
      heard[i] = _soft[i] * _keep[i];
      sum += heard[i];
    }
    for (size_t i = 0; i < kLines; ++i) {
      const float next = heard[i] - sum * mix + in[frame * 2 + i % 2];
      _lines[i][_at[i]] = std::abs(next) < 1e-15f ? 0 : next;
      if (++_at[i] == _lines[i].size()) _at[i] = 0;
    }
    const float gain = kGain * (level + (toLevel - level) * float(frame) / float(frames));
    out[frame * 2] += gain * (heard[0] - heard[2] + heard[4] - heard[6]);
    out[frame * 2 + 1] += gain * (heard[1] - heard[3] + heard[5] - heard[7]);
  }
}

}  // namespace engine
