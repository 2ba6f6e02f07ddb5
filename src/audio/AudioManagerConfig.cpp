/*
 * Finds how a mixer group's sources are set up: the first override for that very group wins,
 * otherwise the default.
 */
#include "audio/AudioManagerConfig.h"

#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/Mixer.h"

namespace game {

REGISTER(AudioManagerConfig)

const AudioGroupCreateInfo& AudioManagerConfig::GroupCreateInfo(const MixerGroup& group) const {
  for (const AudioGroupCreateInfo& info : OverrideGroupCreateInfo)
    if (info.Group == &group) return info;
  return DefaultGroupCreateInfo;
}

}  // namespace game
