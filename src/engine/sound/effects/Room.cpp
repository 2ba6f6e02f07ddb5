/*
 * Splits the sound into a dry part, which stays in place, and a copy that feeds the reverb. Walk,
 * when needed, shapes and delays that copy and adds echoes of four walls to the dry part. The copy
 * must be taken before the dry level is applied, or a room without dry sound would have nothing to
 * answer.
 */
#include "engine/sound/effects/Room.h"

namespace engine {

using enum MixerKnob;

void RoomEffect::Process(const SoundPart& part) {
  const auto level = [&](MixerKnob knob) {
    // Both ends are multiplied out first, so one straight ramp serves for two knobs.
    return part.Between(part.before[Reverb] * part.before[knob], part.after[Reverb] * part.after[knob]);
  };
  const auto dry = part[ReverbDry], late = level(ReverbLate);
  _late.assign(part.sound.begin(), part.sound.end());
  for (size_t i = 0; i < part.sound.size(); ++i) part.sound[i] *= dry.At(i);
  if (std::ranges::any_of(std::array{ReverbHighs, ReverbLows, ReverbLateDelay, ReverbEarly},
                          [&](MixerKnob knob) { return !part.before.IsAtRest(knob) || !part.after.IsAtRest(knob); }))
    Walk(part, level(ReverbEarly));
  _reverb.Tune(part.after[ReverbSeconds], part.after[ReverbBrightness], part.after[ReverbDiffusion],
               part.after[ReverbDensity]);
  _reverb.Process(_late, part.sound, late.from, late.At(part.sound.size()));
}

void RoomEffect::Walk(const SoundPart& part, const SoundPart::Ramp& early) {
  constexpr std::array kWalls{1.f, 1.37f, 1.83f, 2.59f};  // how far they are, against the nearest
  const auto pace = [](float hertz) { return 1 - std::exp(-2 * kPi * hertz / kSoundRate); };
  const float highs = part.after[ReverbHighs] - 1, highsAbove = pace(part.after[ReverbHighsAbove]);
  const float lows = part.after[ReverbLows] - 1, lowsBelow = pace(part.after[ReverbLowsBelow]);
  const auto wall = part[ReverbEarlyDelay], begin = part[ReverbLateDelay];
  for (size_t i = 0; i < _late.size(); ++i) {
    const size_t side = i % 2;
    const float in = _late[i];
    // Follows the tones below the limit; what is left of the input are the highs. A knob at 1 adds
    // nothing, at 0 it takes them away.
    _belowHighs[side] += (in - _belowHighs[side]) * highsAbove;
    _lows[side] += (in - _lows[side]) * lowsBelow;
    _lines[side].Write(in + (in - _belowHighs[side]) * highs + _lows[side] * lows);
    _late[i] = _lines[side].Read(1 + begin.At(i) * kSoundRate);
    // The walls answer from the own side and the other in turn, weaker by the square of their
    // distance: the last has 1 / 6.7 of the first.
    for (size_t k = 0; k < kWalls.size(); ++k)
      part.sound[i] +=
          early.At(i) * _lines[(side + k) % 2].Read(1 + wall.At(i) * kWalls[k] * kSoundRate) / (kWalls[k] * kWalls[k]);
  }
}

}  // namespace engine
