#include "audio/AudioUtils.h"

#include "audio/AudioSystemManager.h"

namespace game {

float AudioUtils::VolumeToDecibels(float volume) {
  return volume <= MinVolumeThreshold ? -80 : 20 * std::log10(volume);
}
float AudioUtils::DecibelsToVolume(float decibels) {
  const float volume = std::pow(10.f, decibels / 20);
  return volume <= MinVolumeThreshold ? 0 : volume;
}

AudioSystemSource* AudioUtils::Play(AudioSystemUnit* unit) { return AudioSystemManager::Instance().Play(unit); }
void AudioUtils::Stop(AudioSystemUnit* unit) { AudioSystemManager::Instance().Stop(unit); }
void AudioUtils::Stop(AudioSystemSource* source) { AudioSystemManager::Instance().Stop(source); }

}  // namespace game
