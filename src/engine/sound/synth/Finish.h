#pragma once
#include "engine/sound/synth/Layer.h"

namespace engine {

/// How loud the loudest moment of a sound is to the ear, in dB of full scale: highs count more than lows, and moments
/// are as long as the ear takes to judge.
float Loudness(const Waves& waves);

/// What turns raw waves into a clip.
struct Finish {
  static constexpr float kRoomHeard = 0.6f;  // of its seconds; the rest is too soft
  float room = 0;                            // how much of a room is heard
  float roomSeconds = 0.8f;
  float level = 0;      // dB above or below what all sounds are brought to
  bool isLoop = false;  // the end goes over into the start; else it fades out
  std::vector<int16_t> Apply(Waves waves) const;
};

}  // namespace engine
