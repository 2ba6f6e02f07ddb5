#pragma once
#include "engine/sound/Filters.h"
#include "engine/sound/effects/Delays.h"

namespace engine {

/// A room around the sound: its first walls, and then all of it.
class RoomEffect : public SoundEffect {
 public:
  void Process(const SoundPart& part) override;

 private:
  /// The way to the first walls and back.
  void Walk(const SoundPart& part, const SoundPart::Ramp& early);

  Reverb _reverb{1, kSoundRate};
  std::array<DelayLine, 2> _lines{DelayLine(0.8f), DelayLine(0.8f)};  // up to the last wall
  std::array<float, 2> _belowHighs{}, _lows{};
  std::vector<float> _late;
};

}  // namespace engine
