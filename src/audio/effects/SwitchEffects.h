#pragma once
#include "audio/effects/AudioEffectsConfig.h"

namespace game {

class AudioSystemUnit;

/// Fades a mixer group out and silences it, or the other way round.
class SwitchActiveGroupAudioEffectExt : public AudioEffectExtBase {
  FIELDS(SwitchActiveGroupAudioEffectExt, AudioEffectExtBase, _mixerGroup, _switchType, _applyActivity, _volumeInfo)
 public:
  void Apply(bool isForce) override { Switch(true, isForce); }
  void Reset(bool isForce) override { Switch(false, isForce); }

 private:
  void Switch(bool isApply, bool isForce);
  void SwitchGroup(bool isActive);

  Ref<MixerGroup> _mixerGroup;
  GroupSwitchType _switchType = GroupSwitchType::Temporary;
  bool _applyActivity = false;  // whether the group is on while the effect lasts
  EffectParameter _volumeInfo;  // the group's volume
  AudioKey _identity;
};

struct VolumeData {
  VALUE(VolumeData, Value, PlaySetup)
  float Value = 0;
  AudioEffectPlaySetup PlaySetup;
};

/// Fades one playing sound, and then silences it or lets it go on.
class Unit_VolumeEffectExt : public AudioEffectExtBase {
  FIELDS(Unit_VolumeEffectExt, AudioEffectExtBase, _key, _unit, _applyData, _resetData, _finalSwitchType,
         _finalSwitchActivity)
 public:
  void Apply(bool isForce) override;
  void Reset(bool isForce) override;

 private:
  void Play(const VolumeData& data, bool isForce, const Callback<>& callback);
  void ApplyFinish() { Switch(_finalSwitchActivity); }
  void Switch(bool isActive);

  std::string _key;  // of a volume factor that the sound has, such as "Unit"
  Ref<AudioSystemUnit> _unit;
  VolumeData _applyData;
  VolumeData _resetData;
  GroupSwitchType _finalSwitchType = GroupSwitchType::None;
  bool _finalSwitchActivity = false;
  AudioKey _identity;
};

/// Changes nothing: a place holder in a list of effects.
class Unit_SwitchEffectExt : public AudioEffectExtBase {
  FIELDS(Unit_SwitchEffectExt, AudioEffectExtBase)
 public:
  void Apply(bool) override {}
  void Reset(bool) override {}
};

}  // namespace game
