#include "audio/AudioSystemManager.h"

#include "audio/AudioSystemUnit.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "audio/sources/AudioSystemSource.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "engine/sound/Mixer.h"

namespace game {

REGISTER(AudioSystemManager)

void AudioSystemManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<AudioManagerConfig>();
  _saveData.Load();
  if (!_config) return;
  CreateGroups();
  CreateEntities();
}

void AudioSystemManager::CreateGroups() {
  for (MixerGroup* group : _config->Mixer->Groups()) {
    GroupContainer* parent = FindGroup(group->ParentGroup());
    if (!parent && group != _config->MasterMixerGroup) continue;
    _groups[group] = _containers.emplace_back(std::make_unique<GroupContainer>(*this, *group, parent)).get();
  }
}

void AudioSystemManager::CreateEntities() {
  for (const EntitySetup& setup : _config->EntitiesSetup) {
    GroupContainer* group = FindGroup(setup.MixerGroup);
    if (!group) continue;
    _entities.push_back(std::make_unique<AudioEntity>(setup, DataOf(setup), *group));
    _entities.back()->Initialize();
  }
}

AudioEntityData& AudioSystemManager::DataOf(const EntitySetup& setup) {
  const auto [known, isNew] = _saveData->AudioSystemDatas.try_emplace(setup.MixerGroup->Name());
  AudioEntityData& data = known->second;
  if (!isNew || setup.OldSaveType.empty()) return data;
  const ClassInfo* oldType = FindClass(setup.OldSaveType);
  auto* old = dynamic_cast<AudioSystemSaveData*>(CorvanelSave::Instance().GetSaveInfoByType(oldType));
  if (!old || old->IsFirstLaunch) return data;
  data.IsEnabled = old->IsEnabled;
  data.Volume.SetValue(old->IsEnabled ? old->Volume.Value() : 0);  // the volume is what decides
  data.IsFirstLaunch = false;
  old->IsFirstLaunch = true;  // taken over once
  return data;
}

void AudioSystemManager::OnFrame() {
  for (const auto& container : _containers) container->UpdatePitch(Time::Delta());
}

GroupContainer* AudioSystemManager::FindGroup(const MixerGroup* group) const {
  const auto found = _groups.find(group);
  return found == _groups.end() ? nullptr : found->second;
}
GroupContainer* AudioSystemManager::GroupOf(const AudioSystemUnit* unit) const {
  return unit ? FindGroup(unit->MixerGroup) : nullptr;
}

AudioSystemSource* AudioSystemManager::Play(AudioSystemUnit* unit) {
  AudioPlayResult result;
  return Play(unit, result);
}
AudioSystemSource* AudioSystemManager::Play(AudioSystemUnit* unit, AudioPlayResult& result) {
  result = AudioPlayResult::EmptyUnit;
  GroupContainer* group = GroupOf(unit);
  return group ? group->Play(unit, result) : nullptr;
}
AudioSystemSource* AudioSystemManager::PlayExisted(AudioSystemUnit* unit) {
  AudioPlayResult result;
  GroupContainer* group = GroupOf(unit);
  return group ? group->PlayExisted(unit, result) : nullptr;
}
bool AudioSystemManager::TryGetExisted(const AudioSystemUnit* unit, AudioSystemSource*& source) const {
  source = nullptr;
  const GroupContainer* group = GroupOf(unit);
  return group && group->TryGetExisted(unit, source);
}
void AudioSystemManager::Stop(const AudioSystemUnit* unit) {
  if (GroupContainer* group = GroupOf(unit)) group->Stop(unit);
}
void AudioSystemManager::Stop(const AudioSystemSource* source) {
  if (source) Stop(source->Unit());
}

void AudioSystemManager::SwitchMixerGroup(const MixerGroup* group, const AudioActivity& activity) {
  if (GroupContainer* container = FindGroup(group)) container->SwitchActiveMixerGroup(activity);
}
void AudioSystemManager::SwitchAllGroups(const AudioActivity& activity) {
  for (const auto& container : _containers) container->SwitchActiveMixerGroup(activity);
}
void AudioSystemManager::SwitchSessionActivity(bool isActive) {
  const auto tellEntities = [&] {
    for (const auto& entity : _entities) entity->SwitchSessionActivity(isActive);
  };
  if (isActive) tellEntities();
  SwitchAllGroups(AudioActivity::SwitchSession(isActive));
  if (!isActive) tellEntities();
}

AudioEntity* AudioSystemManager::GetEntity(const MixerGroup* group) const {
  for (const auto& entity : _entities)
    if (&entity->Group().Group() == group) return entity.get();
  return nullptr;
}

void AudioSystemManager::ApplyEffect(const AudioEffectsConfig* effects, bool isForce) {
  if (!effects) return;
  for (const auto& effect : effects->Effects) effect->Apply(isForce);
}
void AudioSystemManager::ResetEffect(const AudioEffectsConfig* effects, bool isForce) {
  if (!effects) return;
  for (const auto& effect : effects->Effects) effect->Reset(isForce);
}
void AudioSystemManager::ApplyEffect(const EffectParameter& parameter, bool isForce, const Callback<>& callback) {
  ApplyEffectInfo info(parameter, true, isForce);
  info.Callback = callback;
  ApplyEffect(info);
}
void AudioSystemManager::ResetEffect(const EffectParameter& parameter, bool isForce, const Callback<>& callback) {
  ApplyEffectInfo info(parameter, false, isForce);
  info.Callback = callback;
  if (AudioEffect * effect; TryGetAudioEffect(parameter.Parameter, effect)) info.Target = effect->DefaultValue();
  ApplyEffect(info);
}
void AudioSystemManager::ApplyEffect(const ApplyEffectInfo& info) {
  if (AudioEffect * effect; TryGetAudioEffect(info.ParameterInfo, effect))
    effect->SetEffect(info);
  else
    info.Callback();
}

bool AudioSystemManager::TryGetAudioEffect(const AudioParameter& parameter, AudioEffect*& effect) {
  effect = nullptr;
  if (!parameter.IsParameterCorrect() || !Mixer()) return false;
  std::unique_ptr<AudioEffect>& known = _effects[parameter.ParameterName];
  if (!known) {
    engine::Mixer& mixer = parameter.Mixer ? *parameter.Mixer : *Mixer();
    known = std::make_unique<AudioEffect>(parameter, mixer, Mixer()->Get(parameter.ParameterName));
  }
  effect = known.get();
  return true;
}

void AudioSystemManager::ResetAllEffects() {
  for (const auto& [name, effect] : _effects) Mixer()->Clear(name);
}

void AudioSystemManager::SetParameter(const AudioParameter& parameter, float value) {
  if (engine::Mixer* mixer = parameter.Mixer ? parameter.Mixer : _config->Mixer)
    mixer->Set(parameter.ParameterName, value);
}

}  // namespace game
