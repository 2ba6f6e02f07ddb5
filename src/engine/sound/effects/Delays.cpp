/*
 * Four effects that write left and right into delay lines of their own and mix in what they read
 * back. The pitch shifter and the flanger write first, so 1 ago is the present sample; chorus and
 * echo read first, because what they heard goes back into the line. Where there is a _turn, it
 * counts in whole turns, serves both sides and moves once per frame.
 */
#include "engine/sound/effects/Delays.h"

#include "engine/sound/Filters.h"

namespace engine {

using enum MixerKnob;

// Heads run along the line faster or slower than it is written. Each is silent when it jumps back.
void PitchShifter::Process(const SoundPart& part) {
  // At pitch 2 the delay shrinks by one sample per frame, so a head covers two samples in the time
  // of one; at 0.5 it grows by half a sample.
  const float window = part.after[PitchWindow] * kSoundRate, step = (1 - part.after[Pitch]) / window;
  const int heads = int(part.after[PitchOverlap]);
  for (size_t i = 0; i < part.sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    line.Write(part.sound[i]);
    float sum = 0;
    for (int head = 0; head < heads; ++head) {
      const float turn = std::fmod(_turn + float(head) / float(heads), 1.f);
      const float strength = std::sin(kPi * turn);
      sum += line.Read(1 + turn * window) * strength * strength;
    }
    // With two or more heads evenly apart, the squared sines add up to half their number, so this
    // brings the sum back to 1.
    part.sound[i] = sum * 2 / float(heads);
    if (i % 2) _turn = std::fmod(_turn + step + 1, 1.f);
  }
}

void FlangeEffect::Process(const SoundPart& part) {
  constexpr float kFarthest = 0.005f * kSoundRate;
  const auto wet = part[Flange], dry = part[FlangeDry], depth = part[FlangeDepth];
  const float step = part.after[FlangeRate] / kSoundRate;
  float ago = 0;
  for (size_t i = 0; i < part.sound.size(); ++i) {
    if (i % 2 == 0) {
      // Swings between no delay and 5 ms times the depth; the right sample uses the value of the
      // left.
      ago = 1 + kFarthest * depth.At(i) * (0.5f - 0.5f * std::cos(2 * kPi * _turn));
      _turn = std::fmod(_turn + step, 1.f);
    }
    DelayLine& line = _lines[i % 2];
    line.Write(part.sound[i]);
    part.sound[i] = part.sound[i] * dry.At(i) + line.Read(ago) * wet.At(i);
  }
}

void ChorusEffect::Process(const SoundPart& part) {
  const std::array voices{part[Chorus], part[Chorus2], part[Chorus3]};
  const auto dry = part[ChorusDry], delay = part[ChorusDelay], depth = part[ChorusDepth];
  const float feedback = part.after[ChorusFeedback], step = part.after[ChorusRate] / kSoundRate;
  for (size_t i = 0; i < part.sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    float sum = 0, heard = 0;
    for (size_t voice = 0; voice < voices.size(); ++voice) {
      // The voices are a third of a turn apart, and the right side runs a quarter ahead of the
      // left, which widens the sound.
      const float turn = _turn + float(voice) / float(voices.size()) + float(i % 2) / 4;
      heard = line.Read(std::max(1.f, kSoundRate * delay.At(i) * (1 + depth.At(i) * std::sin(2 * kPi * turn))));
      sum += heard * voices[voice].At(i);
    }
    // Here heard is what the last voice read, so that one alone feeds back.
    line.Write(part.sound[i] + heard * feedback);
    part.sound[i] = part.sound[i] * dry.At(i) + sum;
    if (i % 2) _turn = std::fmod(_turn + step, 1.f);
  }
}

void EchoEffect::Process(const SoundPart& part) {
  const auto wet = part[Echo], dry = part[EchoDry], delay = part[EchoDelay];
  const float decay = part.after[EchoDecay];
  for (size_t i = 0; i < part.sound.size(); ++i) {
    DelayLine& line = _lines[i % 2];
    const float heard = line.Read(delay.At(i) * kSoundRate);
    // What is heard goes in again: with a decay of 0.5 the repeats come at 1, 0.5 and 0.25.
    line.Write(part.sound[i] + heard * decay);
    part.sound[i] = part.sound[i] * dry.At(i) + heard * wet.At(i);
  }
}

}  // namespace engine
