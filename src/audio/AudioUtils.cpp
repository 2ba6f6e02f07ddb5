#include "audio/AudioUtils.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/AudioSource.h"

namespace game {

float AudioUtils::VolumeToDecibels(float volume) {
  return volume <= MinVolumeThreshold ? -80 : 20 * std::log10(volume);
}
float AudioUtils::DecibelsToVolume(float decibels) {
  const float volume = std::pow(10.f, decibels / 20);
  return volume <= MinVolumeThreshold ? 0 : volume;
}

AudioSystemSource* AudioUtils::Play(AudioSystemUnit* unit) {
  return unit ? AudioSystemManager::Instance().Play(unit) : nullptr;
}
AudioSystemSource* AudioUtils::PlayOn(AudioSystemUnit* unit) {
  double position = 0;
  const auto& groups = AudioSystemManager::Instance().Groups();
  if (const auto group = unit ? groups.find(unit->MixerGroup) : groups.end(); group != groups.end())
    if (const AudioSystemSource& last = group->second->GetPlaySource(*unit); last.IsCorrect(unit))
      position = last.Sound().Position();
  AudioSystemSource* source = Play(unit);
  if (source && position > 0) source->Sound().SetPosition(position);
  return source;
}
void AudioUtils::Stop(AudioSystemUnit* unit) { AudioSystemManager::Instance().Stop(unit); }
void AudioUtils::Stop(AudioSystemSource* source) { AudioSystemManager::Instance().Stop(source); }

void AudioUtils::Apply(const AudioEffectsConfig* effects, bool isForce) {
  AudioSystemManager::Instance().ApplyEffect(effects, isForce);
}
void AudioUtils::Reset(const AudioEffectsConfig* effects, bool isForce) {
  AudioSystemManager::Instance().ResetEffect(effects, isForce);
}
void AudioUtils::Apply(const EffectParameter& parameter, bool isForce, const Callback<>& callback) {
  AudioSystemManager::Instance().ApplyEffect(parameter, isForce, callback);
}
void AudioUtils::Reset(const EffectParameter& parameter, bool isForce, const Callback<>& callback) {
  AudioSystemManager::Instance().ResetEffect(parameter, isForce, callback);
}

}  // namespace game
