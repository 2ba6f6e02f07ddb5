#pragma once
#include "engine/pch.h"

namespace engine {

/// A chord by name, such as "Am", "G7" or "Fmaj7": where its root lies and which scale stands on it.
struct Chord {
  int root = 0;  // semitones above C
  std::array<int, 7> scale{};
  /// Throws for what is no chord.
  static Chord Parse(std::string_view name);
};

/// A tone of a pattern, in steps.
struct ScoreNote {
  int step = 0;
  int length = 1;
  int pitch = 0;  // semitones from middle C
  float accent = 1;
};

/// Reads a pattern, where each character is a step and repeats until `steps` are full:
///   .     rest                  -   the tone before is held on
///   1-9   a tone of the chord: 1 its root, 3 its third, 8 the root above
///   c-b   a tone by its name, # after it for half a tone more
///   x X o a beat of a drum: plain, strong, soft
/// A tone may be followed by ' for an octave up or , for one down; (135) are tones together. Spaces and | only help the
/// eye.
std::vector<ScoreNote> ReadPattern(std::string_view pattern, std::span<const Chord> chords, int stepsPerBar, int steps);

}  // namespace engine
