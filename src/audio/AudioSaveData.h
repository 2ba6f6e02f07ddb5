#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/save/CorvanelSaveData.h"
#include "core/values/ChangeableValue.h"

namespace game {

/// What the player has chosen for one channel.
struct AudioEntityData : Object {
  VALUE(AudioEntityData, IsFirstLaunch, IsEnabled, Volume)
  bool IsFirstLaunch = true;
  bool IsEnabled = false;
  ChangeableValue<float> Volume;  // 0 to 1
};

class AudioManagerSaveData : public CorvanelSaveData {
  FIELDS(AudioManagerSaveData, CorvanelSaveData, AudioSystemDatas)
 public:
  SafeDictionary<std::string, AudioEntityData> AudioSystemDatas;  // by the name of the mixer group
};

/// Where older games kept a channel; read when it has no settings yet.
class AudioSystemSaveData : public CorvanelSaveData {
  FIELDS(AudioSystemSaveData, CorvanelSaveData, IsFirstLaunch, IsEnabled, Volume)
 public:
  bool IsFirstLaunch = true;
  bool IsEnabled = false;
  ChangeableValue<float> Volume{1};

  void SaveMigrate() override;

 protected:
  /// Of the switch in the storage from before there were save classes.
  virtual std::string_view EarlierKey() const = 0;
};

class MusicAudioSaveData : public AudioSystemSaveData {
  FIELDS(MusicAudioSaveData, AudioSystemSaveData)
 protected:
  std::string_view EarlierKey() const override { return "is_audio_enabled"; }
};

class SfxAudioSaveData : public AudioSystemSaveData {
  FIELDS(SfxAudioSaveData, AudioSystemSaveData)
 protected:
  std::string_view EarlierKey() const override { return "is_sfx_enabled"; }
};

}  // namespace game
