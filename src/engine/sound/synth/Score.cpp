#include "engine/sound/synth/Score.h"

namespace engine {
namespace {

constexpr std::array<int, 7> kNames{9, 11, 0, 2, 4, 5, 7};  // semitones of a to g above C

}  // namespace

Chord Chord::Parse(std::string_view name) {
  std::string_view rest = name;
  Chord chord;
  if (rest.empty() || rest[0] < 'A' || rest[0] > 'G') throw std::runtime_error(fmt::format("\"{}\" is no chord", name));
  chord.root = kNames[size_t(rest[0] - 'A')];
  rest.remove_prefix(1);
  if (rest.starts_with('#')) ++chord.root, rest.remove_prefix(1);
  if (rest.starts_with('b')) --chord.root, rest.remove_prefix(1);
  static const std::map<std::string_view, std::array<int, 7>> kKinds{
      {"", {0, 2, 4, 5, 7, 9, 11}},   {"maj7", {0, 2, 4, 5, 7, 9, 11}}, {"7", {0, 2, 4, 5, 7, 9, 10}},
      {"m", {0, 2, 3, 5, 7, 8, 10}},  {"m7", {0, 2, 3, 5, 7, 8, 10}},   {"sus", {0, 2, 5, 5, 7, 9, 10}},
      {"dim", {0, 2, 3, 5, 6, 8, 9}},
  };
  const auto kind = kKinds.find(rest);
  if (kind == kKinds.end()) throw std::runtime_error(fmt::format("\"{}\" is a kind of chord nobody knows", name));
  chord.scale = kind->second;
  return chord;
}

std::vector<ScoreNote> ReadPattern(std::string_view pattern, std::span<const Chord> chords, int stepsPerBar,
                                   int steps) {
  std::vector<ScoreNote> notes;
  size_t held = 0;  // how many notes a "-" makes longer
  size_t at = 0;
  int step = 0;
  // One tone with its marks.
  const auto read = [&] {
    const char sign = pattern[at++];
    ScoreNote note;
    note.step = step;
    if (sign >= '1' && sign <= '9') {
      const Chord& chord = chords[size_t(step / stepsPerBar) % chords.size()];
      const int degree = sign - '1';
      note.pitch = chord.root + chord.scale[size_t(degree % 7)] + 12 * (degree / 7);
    } else if (sign >= 'a' && sign <= 'g') {
      note.pitch = kNames[size_t(sign - 'a')];
    } else if (sign == 'x' || sign == 'X' || sign == 'o') {
      note.accent = sign == 'X' ? 1.3f : sign == 'o' ? 0.5f : 1;
    } else {
      throw std::runtime_error(fmt::format("\"{}\" means nothing in the pattern \"{}\"", sign, pattern));
    }
    for (; at < pattern.size(); ++at) {
      if (pattern[at] == '#')
        ++note.pitch;
      else if (pattern[at] == '\'')
        note.pitch += 12;
      else if (pattern[at] == ',')
        note.pitch -= 12;
      else
        break;
    }
    notes.push_back(note);
    ++held;
  };
  const auto checkBar = [&](int length) {
    if (length == 0 || (length % stepsPerBar && stepsPerBar % length))
      throw std::runtime_error(fmt::format("a bar has {} steps in the pattern \"{}\", where \"{}\" begins or ends",
                                           length % stepsPerBar, pattern, pattern.substr(at, 20)));
  };
  int begin = 0, bar = 0;  // where the pattern and the bar began
  while (step < steps) {
    if (at == pattern.size()) {
      checkBar(step - begin);
      begin = bar = step;
      at = 0;
    }
    const char sign = pattern[at];
    if (sign == '|') checkBar(step - bar), bar = step;
    if (sign == ' ' || sign == '|') {
      ++at;
      continue;
    }
    if (sign == '-') {
      for (size_t i = 0; i < held; ++i) ++notes[notes.size() - 1 - i].length;
      ++at;
    } else {
      held = 0;
      if (sign == '.') {
        ++at;
      } else if (sign == '(') {
        for (++at; at < pattern.size() && pattern[at] != ')';) read();
        if (at++ == pattern.size()) throw std::runtime_error(fmt::format("the pattern \"{}\" lacks a )", pattern));
      } else {
        read();
      }
    }
    ++step;
  }
  if (pattern.find_first_not_of(" |", at) != pattern.npos)
    throw std::runtime_error(fmt::format("the pattern \"{}\" goes on beyond the last chord", pattern));
  return notes;
}

}  // namespace engine
