#pragma once
#include "audio/AudioEntity.h"
#include "audio/AudioUtils.h"
#include "audio/GroupContainer.h"
#include "audio/effects/AudioEffect.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/save/Saved.h"

namespace game {

class AudioEffectsConfig;

/// Everything that is heard goes through here. To be used once the saved data is loaded, so that the first sound has
/// the volume that the player chose.
///
///   AudioSystemManager::Instance().Play(_shotSound);
class AudioSystemManager : public SingletonBehaviourAutoCreate<AudioSystemManager> {
  FIELDS(AudioSystemManager, SingletonBehaviourAutoCreate<AudioSystemManager>)
 public:
  /// The source that plays it; none when nothing is played.
  AudioSystemSource* Play(AudioSystemUnit* unit);
  AudioSystemSource* Play(AudioSystemUnit* unit, AudioPlayResult& result);
  /// The source that plays it already, or else a new play.
  AudioSystemSource* PlayExisted(AudioSystemUnit* unit);
  bool TryGetExisted(const AudioSystemUnit* unit, AudioSystemSource*& source) const;
  /// Every play of the sound.
  void Stop(const AudioSystemUnit* unit);
  void Stop(const AudioSystemSource* source);

  void SwitchMixerGroup(const MixerGroup* group, const AudioActivity& activity);
  void SwitchAllGroups(const AudioActivity& activity);
  /// Silence for the time of an advert.
  void SwitchSessionActivity(bool isActive);

  void ApplyEffect(const AudioEffectsConfig* effects, bool isForce);
  void ResetEffect(const AudioEffectsConfig* effects, bool isForce);
  void ApplyEffect(const EffectParameter& parameter, bool isForce, const Callback<>& callback = {});
  void ResetEffect(const EffectParameter& parameter, bool isForce, const Callback<>& callback = {});
  /// Without a parameter it has arrived at once.
  void ApplyEffect(const ApplyEffectInfo& info);
  /// False when no parameter is named.
  bool TryGetAudioEffect(const AudioParameter& parameter, AudioEffect*& effect);
  /// Gives every parameter that an effect has touched its own value back.
  void ResetAllEffects();

  /// The channel of this group; none when the player has no say over it.
  AudioEntity* GetEntity(const MixerGroup* group) const;
  const std::vector<std::unique_ptr<AudioEntity>>& Entities() const { return _entities; }
  const std::unordered_map<const MixerGroup*, GroupContainer*>& Groups() const { return _groups; }
  AudioManagerConfig* Config() const { return _config; }
  engine::Mixer* Mixer() const { return _config ? _config->Mixer : nullptr; }
  bool HasDebug() const { return _config && _config->HasDebug; }
  void SetParameter(const AudioParameter& parameter, float value);

  void Initialize() override;
  void OnFrame() override;

 private:
  void CreateGroups();
  void CreateEntities();
  AudioEntityData& DataOf(const EntitySetup& setup);
  GroupContainer* FindGroup(const MixerGroup* group) const;
  GroupContainer* GroupOf(const AudioSystemUnit* unit) const;

  Ref<AudioManagerConfig> _config;
  Saved<AudioManagerSaveData> _saveData;
  std::vector<std::unique_ptr<GroupContainer>> _containers;  // parents first
  std::unordered_map<const MixerGroup*, GroupContainer*> _groups;
  std::vector<std::unique_ptr<AudioEntity>> _entities;
  std::map<std::string, std::unique_ptr<AudioEffect>> _effects;  // by parameter
};

}  // namespace game
