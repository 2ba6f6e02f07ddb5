#include "audio/MusicWhileShown.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "audio/effects/AudioEffectsConfig.h"

namespace game {

REGISTER(MusicWhileShown)

// Not when it is enabled: much is switched off again before it is ever seen.
void MusicWhileShown::OnFrame() {
  if (std::exchange(_isPlaying, true)) return;
  AudioUtils::Apply(_othersEffect, false);
  AudioUtils::PlayOn(_playing);
}

void MusicWhileShown::OnDisabled() {
  if (!std::exchange(_isPlaying, false) || !AudioSystemManager::IsCreated()) return;
  AudioUtils::Stop(_playing);
  AudioUtils::Reset(_othersEffect, false);
}

}  // namespace game
