#include "audio/sources/AudioSystemSource.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "engine/sound/AudioSource.h"

namespace game {

REGISTER(AudioSystemSource)

void AudioSystemSource::Create(GroupContainer& group) {
  _group = &group;
  Volumes.OnValueRefreshed.Add(this, &AudioSystemSource::RefreshVolume);
}

void AudioSystemSource::RefreshVolume() { _sound->SetVolume(Volumes.Multiplication()); }

void AudioSystemSource::Setup(AudioSystemUnit& unit) {
  _unit = &unit;
  for (const auto& [key, fade] : _volumeFades) fade.Kill();
  _volumeFades.clear();
  _blocks.Clear();
  // The two factors of every source get new values below; what others have left goes.
  if (Volumes.Values().size() > 2) Volumes.Clear();
  _isBlocked = false;
  ApplyPitch(unit);
  _sound->SetGroup(unit.MixerGroup);
  _sound->SetClip(unit.NextClip());
  Volumes.SetValue(UnitVolumeKey, unit.Volume);
  _sound->SetLoop(unit.IsLoop);
  _sound->Stop();
  _controller.Reset();
  _controller.TryChangeState();
}

void AudioSystemSource::ApplyPitch(AudioSystemUnit& unit) {
  if (unit.HasPitch) unit.SetPitchValue(unit.PitchValue() + unit.PitchIncreaseValue);
  const bool isUnset = !unit.HasPitch && MathUtils::IsEquals(unit.PitchValue(), 0.f, MathUtils::kTolerance);
  _sound->SetPitch(isUnset ? 1 : unit.PitchValue());
}

void AudioSystemSource::Disable() {
  if (_group->Manager().HasDebug()) log::Info("====Disable AUDIO: {}", _unit->Name());
  if (_controller.SmoothDisable().IsStopping()) return;
  if (_unit->IsSaveStop && !_isBlocked)
    _controller.ChangeState(_controller.SmoothDisable());
  else
    _controller.ChangeState(_controller.Disable());
}

void AudioSystemSource::ApplyActivity(const AudioActivity& activity) {
  _lastChangeActivity = activity;
  _isBlocked = !_group->IsAudioEnabled() || !_blocks.IsEmpty();
  _controller.TryChangeState();
  if (_isBlocked && _controller.SmoothDisable().IsStopping()) _controller.ChangeState(_controller.Disable());
}

void AudioSystemSource::SwitchActivity(const AudioActivity& activity) {
  if (activity.SwitchType == GroupSwitchType::None) return;
  _blocks.Apply(activity);
  ApplyActivity(activity);
}

void AudioSystemSource::ApplyVolume(const ApplyVolumeInfo& info) {
  float volume = 0;
  if (!Volumes.TryGetValue(info.Key, volume))
    return log::Warning("{} has no volume factor \"{}\": nothing fades", _unit ? _unit->Name() : Owner().Name(),
                        info.Key);
  Tween& fade = _volumeFades[info.Key];
  fade.Kill();
  const auto apply = [this, key = info.Key](float value) { Volumes.SetValue(key, value); };
  fade = Tween::Between(this, volume, info.Target, info.Duration, apply)
             .Ease(info.Curve)
             .Unscaled()
             .OnComplete(info.Callback);
}

bool AudioSystemSource::IsPlaying() const { return _sound->IsPlaying(); }
bool AudioSystemSource::IsFree() const { return !IsSourceAvailable() && !_controller.SmoothDisable().IsStopping(); }

}  // namespace game
