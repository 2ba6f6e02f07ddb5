#include "engine/sound/Delays.h"

#include "engine/sound/Filters.h"

namespace engine {

void Echo::Process(std::span<float> sound, float level, float toLevel) {
  for (size_t i = 0; i < sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    const float heard = line.Read(kDelay * kSoundRate);
    line.Write(sound[i] + heard * kDecay);
    sound[i] += heard * (level + (toLevel - level) * float(i) / float(sound.size()));
  }
}

void Chorus::Process(std::span<float> sound, float level, float toLevel) {
  constexpr float kDelay = 0.02f * kSoundRate, kSway = 0.004f * kSoundRate, kTurns = 0.7f / kSoundRate;
  constexpr int kVoices = 3;
  for (size_t i = 0; i < sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    line.Write(sound[i]);
    float sum = 0;
    for (int voice = 0; voice < kVoices; ++voice)
      sum += line.Read(kDelay + kSway * std::sin(2 * kPi * (_turn + float(voice) / kVoices + float(i % 2) / 4)));
    sound[i] += sum * (level + (toLevel - level) * float(i) / float(sound.size()));
    if (i % 2) _turn = std::fmod(_turn + kTurns, 1.f);
  }
}

// Two heads run along the line faster or slower than it is written. Each is silent when it jumps back.
void PitchShifter::Process(std::span<float> sound, float pitch) {
  constexpr float kWindow = 0.06f * kSoundRate;
  for (size_t i = 0; i < sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    line.Write(sound[i]);
    const float other = std::fmod(_turn + 0.5f, 1.f);
    const float strength = std::sin(kPi * _turn) * std::sin(kPi * _turn);
    sound[i] = line.Read(1 + _turn * kWindow) * strength + line.Read(1 + other * kWindow) * (1 - strength);
    if (i % 2) _turn = std::fmod(_turn + (1 - pitch) / kWindow + 1, 1.f);
  }
}

}  // namespace engine
