/*
 * Keeps a channel's saved volume, its switch and the mixer's parameter in step. Changes of the
 * volume and of the switch both end in RefreshVolume, which hands the mixer the volume in
 * decibels. Initialize must come first: it subscribes to the volume.
 */
#include "audio/AudioEntity.h"

#include "audio/AudioSystemManager.h"

namespace game {

AudioEntity::AudioEntity(const EntitySetup& config, AudioEntityData& saveData, GroupContainer& group)
    : _config(config),
      _saveData(&saveData),
      _group(group),
      _implementation(std::make_unique<DummyAudioSystemExternalImplementation>()) {}

void AudioEntity::Initialize() {
  // The flag is cleared in the same step, so the config's volume is applied once.
  if (std::exchange(_saveData->IsFirstLaunch, false))
    Volume().SetValue(AudioUtils::DecibelsToVolume(_config.VolumeInfo.Value));
  Volume().SetValue(std::clamp(Volume().Value(), 0.f, 1.f));  // a damaged file must not hurt anybody's ears
  Volume().OnValueChangedEvent += Callback<float>(this, &AudioEntity::OnVolumeChanged);
  SetIsAudioEnabled(Volume().Value() > 0);
  RefreshVolume();
}

void AudioEntity::SetIsAudioEnabled(bool isEnabled) {
  // Stored first: when RefreshAvailability raises a silent volume to 1, OnVolumeChanged finds the
  // switch already on and does not call back here.
  _saveData->IsEnabled = isEnabled;
  _group.SwitchActiveMixerGroup({_key, isEnabled, GroupSwitchType::Temporary});
  RefreshAvailability();
  _onStateChanged(isEnabled);
}

int32_t AudioEntity::AnalyticsVolume() const {
  return MathUtils::RoundToInt(Volume().Value() * 100, ValueRoundType::Round);
}

void AudioEntity::RefreshAvailability() {
  if (IsAudioEnabled() && AudioUtils::IsSilent(Volume().Value())) Volume().SetValue(1);
  RefreshVolume();
}

void AudioEntity::RefreshVolume() {
  if (!IsAudioEnabled()) Volume().SetValue(0);
  _group.Manager().SetParameter(_config.VolumeInfo, AudioUtils::VolumeToDecibels(Volume().Value()));
}

void AudioEntity::OnVolumeChanged(float volume) {
  const bool isHeard = !AudioUtils::IsSilent(volume);
  if (isHeard != IsAudioEnabled()) SetIsAudioEnabled(isHeard);
  RefreshVolume();
}

}  // namespace game
