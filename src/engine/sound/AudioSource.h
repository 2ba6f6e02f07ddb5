#pragma once
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/// Plays one clip at a time. It behaves the same without a sound card: time moves it, and the card only follows. All
/// that happens to it within a frame is heard as one change.
class AudioSource : public Component {
  FIELDS(AudioSource, Component, _clip, _group, _loop, _volume, _pitch)
 public:
  /// From where its clip begins, also when it plays already.
  void Play();
  /// Rewinds.
  void Stop();
  void Pause();
  void Unpause();
  /// False while paused.
  bool IsPlaying() const;
  /// In seconds of the clip.
  double Position() const;
  void SetPosition(double seconds);

  /// Ends what plays.
  void SetClip(SoundClip* clip);
  SoundClip* Clip() const { return _clip; }
  /// None: straight to the speakers.
  void SetGroup(MixerGroup* group);
  MixerGroup* Group() const { return _group; }
  void SetLoop(bool loop);
  bool IsLoop() const { return _loop; }
  void SetVolume(float volume);
  float Volume() const { return _volume; }
  void SetPitch(float pitch);
  float Pitch() const { return _pitch; }

  void OnDisabled() override { Stop(); }
  ~AudioSource() override;

 private:
  friend class SoundDesk;
  enum class State : uint8_t { Stopped, Playing, Paused };
  State Now() const;  // time may have ended what was playing
  /// The position stands from now on, or moves on from there.
  void Rest(State state, double position);
  void Send(bool jump);

  Ref<SoundClip> _clip;
  Ref<MixerGroup> _group;
  bool _loop = false;
  float _volume = 1;
  float _pitch = 1;

  State _state = State::Stopped;
  double _position = 0;  // at the time `_since`
  double _since = 0;
  size_t _voice = 0;  // its number in the sound desk
};

}  // namespace engine
