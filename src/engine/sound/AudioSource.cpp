#include "engine/sound/AudioSource.h"

#include "engine/loop/Time.h"
#include "engine/sound/SoundDesk.h"

namespace engine {

REGISTER(AudioSource)

AudioSource::~AudioSource() {
  if (_voice) SoundDesk::Remove(*this);
}

void AudioSource::Play() {
  if (!_clip || !IsRunning()) return;
  Rest(State::Playing, _clip->NextBeginning());
  Send(true);
}

void AudioSource::Stop() {
  if (_state == State::Stopped) return;
  Rest(State::Stopped, 0);
  Send(false);
}

void AudioSource::Pause() {
  if (!IsPlaying()) return;
  Rest(State::Paused, Position());
  Send(false);
}

void AudioSource::Unpause() {
  if (_state != State::Paused) return;
  Rest(State::Playing, _position);
  Send(false);
}

AudioSource::State AudioSource::Now() const {
  return _state == State::Playing && !IsPlaying() ? State::Stopped : _state;
}

void AudioSource::Rest(State state, double position) {
  _state = state;
  _position = position;
  _since = Time::Unscaled();
}

bool AudioSource::IsPlaying() const {
  return _state == State::Playing && _clip &&
         (_loop || _position + (Time::Unscaled() - _since) * double(_pitch) < _clip->Length());
}

double AudioSource::Position() const {
  if (_state != State::Playing) return _position;
  if (!IsPlaying()) return 0;
  const double position = _position + (Time::Unscaled() - _since) * double(_pitch);
  return _loop ? std::fmod(position, _clip->Length()) : position;
}

void AudioSource::SetPosition(double seconds) {
  if (!_clip) return;
  Rest(Now(), std::clamp(seconds, 0., _clip->Length()));
  Send(true);
}

void AudioSource::SetClip(SoundClip* clip) {
  if (_clip == clip) return;
  Stop();
  _clip = clip;
}

void AudioSource::SetGroup(MixerGroup* group) {
  if (std::exchange(_group, group) != group) Send(false);
}

void AudioSource::SetLoop(bool loop) {
  if (_loop == loop) return;
  Rest(Now(), Position());
  _loop = loop;
  Send(false);
}

void AudioSource::SetVolume(float volume) {
  if (std::exchange(_volume, volume) != volume) Send(false);
}

void AudioSource::SetPitch(float pitch) {
  if (_pitch == pitch) return;
  Rest(Now(), Position());
  _pitch = pitch;
  Send(false);
}

void AudioSource::Send(bool jump) {
  if (!_voice) {
    if (_state == State::Stopped) return;
    _voice = SoundDesk::Add(*this);
  }
  if (!SoundDesk::IsHeard()) return;
  VoiceState state;
  if (_clip && _state != State::Stopped)
    state.samples = SoundDesk::IsRecorded() ? _clip->PrepareNow() : _clip->Prepare();
  state.bus = _group ? _group->Bus() : 0;
  state.volume = _volume;
  state.pitch = _pitch;
  state.loop = _loop;
  state.playing = IsPlaying();
  state.jump = jump;
  state.position = Position();
  SoundDesk::Send(_voice, std::move(state));
}

}  // namespace engine
