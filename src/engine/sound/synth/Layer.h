#pragma once
#include "engine/maths/Within.h"
#include "engine/sound/synth/Line.h"

namespace engine {

/// Sound while it is made: left and right in turn.
using Waves = std::vector<float>;

enum class Wave : uint8_t { Sine, Triangle, Square, Saw, Noise };
ENUM(Wave, Sine, Triangle, Square, Saw, Noise)

/// One of the tones that sound together in a struck thing.
struct Partial {
  VALUE(Partial, ratio, volume, life)
  float ratio = 1;  // of its pitch to the layer's
  float volume = 1;
  float life = 1;  // how long it lasts against the layer
};

/// How a recipe is played: as written, or as a note of a tune.
struct Note {
  float pitch = 1;  // everything is moved by this ratio
  float volume = 1;
  float held = INFINITY;  // seconds, then it dies away
};

/// One part of a sound: an oscillator or noise with its lines through time. Its length is that of `volume`.
struct Layer {
  VALUE(Layer, wave, pitch, volume, partials, bend, bendRatio, vibrato, vibratoRate, drive, lowpass, highpass,
        sharpness, pan, voices, spread, at, times, every, climb, fade)
  Wave wave = Wave::Sine;
  Line pitch = 440;  // Hz
  Line volume = 1;
  std::vector<Partial> partials;  // none: the plain tone
  Line bend = 0;                  // a second sine bends the first: metal, bells, growls
  float bendRatio = 2;            // of its pitch
  float vibrato = 0;              // semitones
  float vibratoRate = 5.5f;
  float drive = 0;  // above 0 rough, from 3 on harsh
  Line lowpass = 22000;
  Line highpass = 10;
  float sharpness = 0.7f;     // of both filters
  float pan = 0;              // -1 left, 1 right
  Within<1, 100> voices = 1;  // several, side by side
  float spread = 0.1f;        // semitones between the outermost
  Within<0.f, 100.f> at = 0;  // begins then
  Within<1, 1000> times = 1;  // heard again `every` so many seconds
  Within<0.f, 10.f> every = 0.1f;
  float climb = 0;  // semitones from one time to the next
  float fade = 1;   // volume from one time to the next

  /// Adds the layer; the list grows as needed.
  void Play(Waves& waves, const Note& note, uint32_t seed) const;
  float Length() const { return at + float(times - 1) * every + volume.End(); }

 private:
  struct Voice;
  void PlayVoice(Waves& waves, const Note& note, const Voice& voice) const;
};

}  // namespace engine
