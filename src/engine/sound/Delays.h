#pragma once
#include "engine/sound/SoundClip.h"

// What is made of sound that was heard a moment ago. All take left and right in turn, and change them in place while
// their strength moves from one value to the other.
namespace engine {

class DelayLine {
 public:
  explicit DelayLine(float seconds) : _data(size_t(seconds * kSoundRate)) {}
  void Write(float sample) {
    _data[_at] = sample;
    if (++_at == _data.size()) _at = 0;
  }
  /// So many samples ago, from 1 on, also between two of them.
  float Read(float ago) const {
    const auto whole = size_t(ago);
    const float part = ago - float(whole);
    return Sample(whole) * (1 - part) + Sample(whole + 1) * part;
  }

 private:
  float Sample(size_t ago) const { return _data[(_at + _data.size() - ago) % _data.size()]; }
  std::vector<float> _data;
  size_t _at = 0;
};

/// Comes back again and again, each time quieter.
class Echo {
 public:
  static constexpr float kDelay = 0.33f, kDecay = 0.5f;
  static constexpr float kSeconds = 10 * kDelay;  // until nothing is left to hear
  void Process(std::span<float> sound, float level, float toLevel);

 private:
  std::array<DelayLine, 2> _lines{DelayLine(kDelay + 0.01f), DelayLine(kDelay + 0.01f)};
};

/// Three more voices that are never quite together.
class Chorus {
 public:
  void Process(std::span<float> sound, float level, float toLevel);

 private:
  std::array<DelayLine, 2> _lines{DelayLine(0.05f), DelayLine(0.05f)};
  float _turn = 0;
};

/// Higher or lower at the same pace.
class PitchShifter {
 public:
  void Process(std::span<float> sound, float pitch);

 private:
  std::array<DelayLine, 2> _lines{DelayLine(0.07f), DelayLine(0.07f)};
  float _turn = 0;
};

}  // namespace engine
