#pragma once
#include "audio/AudioActivity.h"
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"

namespace engine {
class Mixer;
class MixerGroup;
}  // namespace engine

namespace game {

class AudioSystemSource;

/// A parameter of a mixer, and what somebody wants of it.
struct AudioParameter {
  VALUE(AudioParameter, ParameterName, Value, Range, _key, Mixer)
  static constexpr std::string_view Empty = "<none>";

  std::string ParameterName;
  float Value = 0;  // in the parameter's own unit
  MinMaxFloat Range;
  std::string _key;
  Ref<engine::Mixer> Mixer;  // none: that of the audio system

  /// Tells apart those who change the same parameter.
  std::string Key() const { return _key.empty() ? ToText(int32_t(_identity)) : _key; }
  bool IsParameterCorrect() const { return !ParameterName.empty() && ParameterName != Empty; }

 private:
  AudioKey _identity;
};

struct AudioGroupCreateInfo {
  VALUE(AudioGroupCreateInfo, Group, SourceTemplate)
  Ref<MixerGroup> Group;
  Ref<AudioSystemSource> SourceTemplate;
};

/// A channel whose volume the player chooses: music, effects.
struct EntitySetup {
  VALUE(EntitySetup, AnalyticsName, MixerGroup, VolumeInfo, OldSaveType)
  std::string AnalyticsName;
  Ref<engine::MixerGroup> MixerGroup;
  AudioParameter VolumeInfo;  // its value, in dB, is the volume in a new game
  std::string OldSaveType;    // the class that kept this channel's settings before; may be empty
};

class AudioManagerConfig : public Asset {
  FIELDS(AudioManagerConfig, Asset, Mixer, MasterMixerGroup, EntitiesSetup, HasDebug, DefaultGroupCreateInfo,
         OverrideGroupCreateInfo)
 public:
  Ref<engine::Mixer> Mixer;
  Ref<MixerGroup> MasterMixerGroup;
  std::vector<EntitySetup> EntitiesSetup;
  bool HasDebug = false;  // tells in the log what is played and stopped
  AudioGroupCreateInfo DefaultGroupCreateInfo;
  std::vector<AudioGroupCreateInfo> OverrideGroupCreateInfo;

  const AudioGroupCreateInfo& GroupCreateInfo(const MixerGroup& group) const;
};

}  // namespace game
