#include "engine/sound/synth/Tune.h"

#include "engine/sound/Filters.h"

namespace engine {

REGISTER(Tune)

namespace {

constexpr int kStepsPerBeat = 4, kStepsPerBar = 16;

std::vector<std::string> Words(std::string_view text) {
  std::vector<std::string> words;
  for (size_t at = 0; (at = text.find_first_not_of(' ', at)) != text.npos;) {
    const size_t end = std::min(text.find(' ', at), text.size());
    words.emplace_back(text.substr(at, end - at));
    at = end;
  }
  return words;
}

/// -1 to 1, always the same for the same number.
float Vary(uint32_t number) {
  number = (number ^ 61) * 2654435761u;
  number = (number ^ (number >> 15)) * 2246822519u;
  return float(int32_t(number ^ (number >> 13))) / 2147483648.f;
}

}  // namespace

TunePart Tune::Resolve(const std::string& name) const {
  const auto found = _parts.find(name);
  if (found == _parts.end()) throw std::runtime_error(fmt::format("there is no part \"{}\"", name));
  TunePart part = found->second;
  if (part.like.empty()) return part;
  if (part.like == name) throw std::runtime_error(fmt::format("parts/{}: is like itself", name));
  const TunePart base = Resolve(part.like);
  if (part.chords.empty()) part.chords = base.chords;
  part.patterns.insert(base.patterns.begin(), base.patterns.end());
  return part;
}

void Tune::OnLoaded() {
  _events.clear();
  _steps = 0;
  for (const TuneTrack& track : _tracks)
    if (!track.sound) throw std::runtime_error(fmt::format("track \"{}\" has no sound", track.name));
  for (const std::string& name : Words(_order)) {
    const TunePart part = Resolve(name);
    std::vector<Chord> chords;
    for (const std::string& chord : Words(part.chords)) chords.push_back(Chord::Parse(chord));
    if (chords.empty()) throw std::runtime_error(fmt::format("parts/{}: has no chords", name));
    const int steps = int(chords.size()) * kStepsPerBar;
    for (const auto& [trackName, pattern] : part.patterns) {
      const auto track =
          std::find_if(_tracks.begin(), _tracks.end(), [&](const TuneTrack& one) { return one.name == trackName; });
      if (track == _tracks.end())
        throw std::runtime_error(fmt::format("parts/{}: no track is called \"{}\"", name, trackName));
      for (ScoreNote note : ReadPattern(pattern, chords, kStepsPerBar, steps)) {
        note.step += _steps;
        _events.push_back({size_t(track - _tracks.begin()), note});
      }
    }
    _steps += steps;
  }
  if (_events.empty()) throw std::runtime_error("nothing is played");
  for (const int bar : _beginnings)
    if (bar < 0 || bar >= _steps / kStepsPerBar)
      throw std::runtime_error(fmt::format("beginnings: after {} bars it is over", bar));
  _length = SecondsOf(_steps) + (_loop ? 0 : double(_roomSeconds));
}

double Tune::SecondsOf(int steps) const { return double(steps) * 60 / double(_tempo) / kStepsPerBeat; }

double Tune::NextBeginning() {
  if (_beginnings.empty()) return 0;
  return SecondsOf(_beginnings[_plays++ % _beginnings.size()] * kStepsPerBar);
}

SoundClip::Maker Tune::GetMaker() const {
  struct Player {
    std::vector<Layer> layers;
    bool rings;
    TuneTrack track;

    Waves Play(int semitones, double seconds) const {
      Waves tone;
      const Note note{std::exp2(float(semitones) / 12 + float(track.octave)), 1, rings ? INFINITY : float(seconds)};
      for (size_t i = 0; i < layers.size(); ++i) layers[i].Play(tone, note, uint32_t(i) * 100);
      return tone;
    }
  };
  std::vector<Player> players;
  for (const TuneTrack& track : _tracks) players.push_back({track.sound->Layers(), track.sound->Rings(), track});
  const Finish finish{0, 0, _level, _loop};
  const double step = SecondsOf(1);

  return [players, events = _events, finish, step, frames = size_t(std::llround(_length * kSoundRate)),
          swing = float(_swing), room = _room, roomSeconds = _roomSeconds] {
    Waves waves(frames * 2), inRoom(frames * 2);
    std::vector<float> volumes;  // all instruments are equally loud before the volume of their track
    for (const Player& player : players)
      volumes.push_back(std::pow(10.f, (player.track.volume - Loudness(player.Play(0, 0.3))) / 20));
    std::map<std::tuple<size_t, int, int>, Waves> tones;  // each is made once
    for (size_t i = 0; i < events.size(); ++i) {
      const auto& [index, note] = events[i];
      const TuneTrack& track = players[index].track;
      Waves& tone = tones[{index, note.pitch, note.length}];
      if (tone.empty()) tone = players[index].Play(note.pitch, note.length * step);
      const uint32_t number = uint32_t(note.step) * 31 + uint32_t(index) * 1009;
      const float late = (note.step % 2 ? swing : 0) * float(step) + 0.004f * track.loose * (1 + Vary(number));
      const float beat = note.step % kStepsPerBeat == 0 ? 1 : note.step % 2 == 0 ? 0.9f : 0.8f;
      float gain = volumes[index] * note.accent * beat * (1 + 0.1f * track.loose * Vary(number + 7));
      float pan = track.pan;
      for (int again = 0; again <= (track.echo > 0 ? 3 : 0); ++again) {
        const auto start = size_t((double(note.step + again * track.echo) * step + double(late)) * kSoundRate);
        const float left = gain * std::min(1.f, 1 - pan), right = gain * std::min(1.f, 1 + pan);
        for (size_t frame = 0, to = start; frame * 2 < tone.size(); ++frame, ++to) {
          if (to >= frames) {  // what rings beyond the end of a loop belongs to its beginning
            if (!finish.isLoop) break;
            to -= frames;
          }
          const float l = tone[frame * 2] * left, r = tone[frame * 2 + 1] * right;
          waves[to * 2] += l;
          waves[to * 2 + 1] += r;
          inRoom[to * 2] += l * track.room;
          inRoom[to * 2 + 1] += r * track.room;
        }
        gain *= 0.38f;
        pan = pan == 0 ? 0.5f : -pan;
      }
    }
    Reverb reverb(roomSeconds, float(kSoundRate));
    if (finish.isLoop) {  // the room still sounds with the end
      const auto end = std::span(inRoom).last(std::min(inRoom.size(), size_t(roomSeconds * kSoundRate) * 2));
      Waves ignored(end.size());
      reverb.Process(end, ignored, 0, 0);
    }
    reverb.Process(inRoom, waves, room, room);
    return finish.Apply(std::move(waves));
  };
}

}  // namespace engine
