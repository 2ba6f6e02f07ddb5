#pragma once
#include "audio/AudioManagerConfig.h"
#include "audio/AudioSaveData.h"
#include "core/values/IStateController.h"

namespace game {

class GroupContainer;

/// Told when the whole session falls silent and comes back: a place for sound that is made outside the mixer.
class AudioSystemExternalImplementation {
 public:
  virtual ~AudioSystemExternalImplementation() = default;
  virtual void SwitchSessionActivity(bool isActive) = 0;
};
class DummyAudioSystemExternalImplementation : public AudioSystemExternalImplementation {
 public:
  void SwitchSessionActivity(bool) override {}
};

/// A channel that the player turns up and down, or off. Its volume, its switch and the mixer always agree: 0 is off,
/// and a silent channel that is switched on comes back in full.
class AudioEntity : public Object, public IStateController<bool> {
 public:
  AudioEntity(const EntitySetup& config, AudioEntityData& saveData, GroupContainer& group);
  void Initialize();

  bool IsAudioEnabled() const { return _saveData->IsEnabled; }
  void SetIsAudioEnabled(bool isEnabled);
  void SwitchAudioAvailability() { SetIsAudioEnabled(!IsAudioEnabled()); }
  ChangeableValue<float>& Volume() const { return _saveData->Volume; }
  /// In percent.
  int32_t AnalyticsVolume() const;

  Event<bool>& OnStateChangedEvent() override { return _onStateChanged; }
  bool StateValue() const override { return IsAudioEnabled(); }
  virtual void RefreshAvailability();
  void RefreshVolume();
  void SwitchSessionActivity(bool isActive) { _implementation->SwitchSessionActivity(isActive); }

  const EntitySetup& Config() const { return _config; }
  GroupContainer& Group() const { return _group; }

 private:
  void OnVolumeChanged(float volume);

  const EntitySetup& _config;  // an asset's
  Ref<AudioEntityData> _saveData;
  GroupContainer& _group;  // both belong to the manager
  std::unique_ptr<AudioSystemExternalImplementation> _implementation;
  Event<bool> _onStateChanged;
  AudioKey _key;
};

}  // namespace game
