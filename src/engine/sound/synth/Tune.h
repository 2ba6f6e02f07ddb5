#pragma once
#include "engine/sound/synth/Score.h"
#include "engine/sound/synth/SoundRecipe.h"

namespace engine {

/// An instrument of a tune and its place among the others.
struct TuneTrack {
  VALUE(TuneTrack, name, sound, volume, pan, octave, room, echo, loose)
  std::string name;
  Ref<SoundRecipe> sound;
  float volume = 0;  // dB
  float pan = 0;
  int octave = 0;
  float room = 0;           // how much of it goes to the room that all share
  Within<0, 100> echo = 0;  // heard again, softer, so many steps later
  float loose = 1;          // how freely it is played: 0 is a machine
};

/// Some bars of a tune: a chord for each, and what every track plays.
struct TunePart {
  VALUE(TunePart, like, chords, patterns)
  std::string like;  // what is not written here is as in that part
  std::string chords;
  std::map<std::string, std::string> patterns;  // by track
};

/// Music written as text. Four beats make a bar, four steps a beat.
class Tune : public SoundClip {
  FIELDS(Tune, SoundClip, _tempo, _swing, _loop, _tracks, _parts, _order, _beginnings, _room, _roomSeconds, _level)
 public:
  double Length() const override { return _length; }
  double NextBeginning() override;
  void OnLoaded() override;

 protected:
  Maker GetMaker() const override;

 private:
  struct Event {
    size_t track;
    ScoreNote note;
  };
  TunePart Resolve(const std::string& name) const;
  double SecondsOf(int steps) const;

  Within<10.f, 1000.f> _tempo = 100;  // beats a minute
  Within<0.f, 1.f> _swing = 0;        // how late every second step comes, in steps
  bool _loop = true;                  // else its last tones ring out
  std::vector<TuneTrack> _tracks;
  std::map<std::string, TunePart> _parts;
  std::string _order;            // names of parts
  std::vector<int> _beginnings;  // after how many bars it begins, in turn; none: after none
  float _room = 0.3f;
  Within<0.f, 30.f> _roomSeconds = 1.6f;
  float _level = -4;

  std::vector<Event> _events;
  int _steps = 0;
  size_t _plays = 0;
  double _length = 0;
};

}  // namespace engine
