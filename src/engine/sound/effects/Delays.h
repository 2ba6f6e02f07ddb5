#pragma once
#include "engine/sound/SoundClip.h"
#include "engine/sound/effects/SoundEffect.h"

// What is made of sound that was heard a moment ago.
namespace engine {

class DelayLine {
 public:
  explicit DelayLine(float seconds) : _data(std::bit_ceil(size_t(seconds * kSoundRate) + 2)) {}
  void Write(float sample) { _data[_at++ % _data.size()] = sample; }
  /// So many samples ago, from 1 on, also between two of them.
  float Read(float ago) const {
    const auto whole = size_t(ago);
    const float part = ago - float(whole);
    return Sample(whole) * (1 - part) + Sample(whole + 1) * part;
  }

 private:
  float Sample(size_t ago) const { return _data[(_at - ago) & (_data.size() - 1)]; }
  std::vector<float> _data;
  size_t _at = 0;
};

/// Higher or lower at the same pace.
class PitchShifter : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<DelayLine, 2> _lines{DelayLine(0.11f), DelayLine(0.11f)};
  float _turn = 0;
};

/// Sound and a copy that comes a changing moment later: where they meet their opposite, tones vanish.
class FlangeEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<DelayLine, 2> _lines{DelayLine(0.01f), DelayLine(0.01f)};
  float _turn = 0;
};

/// Three more voices that are never quite together.
class ChorusEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<DelayLine, 2> _lines{DelayLine(0.21f), DelayLine(0.21f)};
  float _turn = 0;
};

/// Comes back again and again, each time quieter.
class EchoEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  std::array<DelayLine, 2> _lines{DelayLine(2.01f), DelayLine(2.01f)};
};

}  // namespace engine
