/*
 * Builds the sound of a note by adding up many simple voices. Play repeats the layer in time,
 * spreads each repeat over voices and partials, and calls PlayVoice for each; that one makes a
 * wave and sends it through drive, filters and volume into the shared waves. Lines for pitch,
 * volume and filters are read every 16 frames. The same seed gives the same noise.
 */
#include "engine/sound/synth/Layer.h"

#include "engine/sound/Filters.h"
#include "engine/sound/SoundClip.h"

namespace engine {
namespace {

constexpr float kRate = float(kSoundRate);
constexpr size_t kStep = 16;       // frames between two looks at the lines
constexpr float kRelease = 0.06f;  // seconds until a note that was let go is a third as loud

float Semitones(float count) { return std::exp2(count / 12); }

/// For a phase of whole turns.
float Sine(float phase) {
  // A parabola for each half turn, then a correction: a twelfth of a turn gives 0.556 at first and
  // 0.500 after it.
  const float x = 2 * (phase - std::floor(phase)) - 1;
  const float arc = 4 * x * (std::abs(x) - 1);  // close; one more pass makes it 1/1000 off
  return 0.225f * (arc * std::abs(arc) - arc) + arc;
}

/// Rounds the edge of a saw or square wave, which else rings false at high pitches.
float Edge(float phase, float step) {
  // Within one step of the jump the value is bent so that both sides meet halfway: a saw passes
  // through 0 there instead of leaping from 1 to -1.
  if (phase < step) {
    const float x = phase / step;
    return 2 * x - x * x - 1;
  }
  if (phase > 1 - step) {
    const float x = (phase - 1) / step;
    return x * x + 2 * x + 1;
  }
  return 0;
}

// Shifts and xors never lead away from 0, so the state must not start there.
struct Chance {
  uint32_t state;
  float Next() {
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
    return float(int32_t(state)) * (1 / 2147483648.f);
  }
};

}  // namespace

// One wave to be added: start is in frames, pitch and volume multiply those of the note, life
// stretches the volume line, and pan runs from -1 on the left to 1 on the right.
struct Layer::Voice {
  size_t start;
  float pitch, volume, life, pan;
  uint32_t seed;
};

void Layer::Play(Waves& waves, const Note& note, uint32_t seed) const {
  static constexpr Partial kPlain;  // nothing to take down: a tune may still be in the making when the program ends
  uint32_t number = seed;
  for (int time = 0; time < times; ++time)
    for (int voice = 0; voice < voices; ++voice) {
      // Three voices stand at -1, 0 and 1; a spread of 0.2 then tunes the outer ones 0.1 semitones
      // down and up.
      const float side = voices > 1 ? float(voice) / float(voices - 1) * 2 - 1 : 0;
      const float turn = Semitones(climb * float(time) + spread * side / 2);
      // Voices that are slightly apart add up in power, so four of them get half the volume each.
      const float share = std::pow(fade, float(time)) / std::sqrt(float(voices));
      for (const Partial& partial : partials.empty() ? std::span(&kPlain, 1) : std::span(partials))
        PlayVoice(waves, note,
                  {size_t((at + float(time) * every) * kRate), turn * partial.ratio, share * partial.volume,
                   partial.life, std::clamp(pan + side * 0.7f, -1.f, 1.f), ++number * 2654435761u});
    }
}

void Layer::PlayVoice(Waves& waves, const Note& note, const Voice& voice) const {
  // Ends with the volume line or six releases after the note is let go, when e^-6 = 0.0025 is
  // left: held for 0.5 seconds, it lasts 0.86 at most.
  const float length = std::min(volume.End() * voice.life, note.held + kRelease * 6);
  const auto frames = size_t(length * kRate);
  // Only ever grows, since other voices may reach further. It may also move the data, so the
  // pointer into it is taken afterwards.
  waves.resize(std::max(waves.size(), (voice.start + frames) * 2));
  // Keeps the power equal from side to side: in the middle both get 0.707.
  const float left = std::cos((voice.pan + 1) * kPi / 4), right = std::sin((voice.pan + 1) * kPi / 4);

  const auto loudness = [&](float time) {
    const float released = std::max(time - note.held, 0.f) / kRelease;
    return volume.At(time / voice.life) * voice.volume * note.volume * std::exp(-released);
  };
  // The lowest bit is set so that the state is never 0.
  Chance chance{voice.seed | 1};
  SoundFilter low, high;
  const bool hasLow = lowpass.At(0) < 20000 || lowpass.End() > 0, hasHigh = highpass.At(0) > 10 || highpass.End() > 0;
  float phase = wave == Wave::Saw ? 0.5f : 0, bendPhase = 0;  // begins at rest
  float gain = loudness(0);
  float* out = waves.data() + voice.start * 2;

  for (size_t begin = 0; begin < frames; begin += kStep) {
    const size_t count = std::min(kStep, frames - begin);
    const float time = float(begin) / kRate;
    const float wobble = vibrato > 0 ? Semitones(vibrato * Sine(time * vibratoRate)) : 1;
    const float hertz = pitch.At(time) * note.pitch * voice.pitch * wobble;
    // Close to half the sample rate a tone would fold back as a false one, so the voice ends here;
    // noise has no pitch to fold.
    if (hertz > kRate * 0.45f && wave != Wave::Noise) break;
    const float turn = hertz / kRate, bending = bend.At(time) / (2 * kPi);
    // The cutoff follows the note but not the voice, so all partials of a note go through the same
    // filter.
    if (hasLow) low.Tune(lowpass.At(time) * note.pitch, kRate, sharpness);
    if (hasHigh) high.Tune(highpass.At(time) * note.pitch, kRate, sharpness);
    // Looks ahead to the end of the step and glides there, as jumps in volume would be heard as a
    // buzz.
    const float next = loudness(time + float(count) / kRate), slope = (next - gain) / float(count);

    for (size_t i = 0; i < count; ++i) {
      float sample = 0;
      switch (wave) {
        case Wave::Sine:
          sample = Sine(phase + bending * Sine(bendPhase));
          break;
        case Wave::Square:
          // Two edges, one up at 0 and one down at half a turn, so the second is rounded with the
          // opposite sign.
          sample = (phase < 0.5f ? 1.f : -1.f) + Edge(phase, turn) - Edge(std::fmod(phase + 0.5f, 1.f), turn);
          break;
        case Wave::Triangle:
          sample = 1 - 4 * std::abs(std::fmod(phase + 0.25f, 1.f) - 0.5f);
          break;
        case Wave::Saw:
          sample = 2 * phase - 1 - Edge(phase, turn);
          break;
        case Wave::Noise:
          sample = chance.Next();
          break;
      }
      phase += turn;
      phase -= std::floor(phase);
      bendPhase += turn * bendRatio;
      bendPhase -= std::floor(bendPhase);
      // Divided so that 1 stays 1 while softer samples rise: with a drive of 3, 0.25 becomes 0.76.
      if (drive > 0) sample = std::tanh(sample * (1 + drive)) / std::tanh(1 + drive);
      if (hasLow) sample = low.Low(sample);
      if (hasHigh) sample = high.High(sample);
      sample *= gain + slope * float(i);
      out[(begin + i) * 2] += sample * left;
      out[(begin + i) * 2 + 1] += sample * right;
    }
    gain = next;
  }
}

}  // namespace engine
