#include "levels/exts/MusicLevelExt.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(PlaceMusic)
REGISTER(MusicLevelExt)

void MusicLevelExt::InitializeImpl() {
  if (const auto* place = _playing ? nullptr : Level()->Owner().GetInTree<PlaceMusic>()) _playing = place->Playing();
  AudioUtils::Play(_waiting);
  AudioUtils::Apply(_idleEffect, true);
}

void MusicLevelExt::StartLevel() {
  AudioUtils::Stop(_waiting);
  AudioUtils::Play(_playing);
  AudioUtils::Reset(_idleEffect, false);
}

void MusicLevelExt::PreFinishLevel() {
  AudioUtils::Apply(_finishEffect, false);
  AudioUtils::Apply(_idleEffect, false);
}

void MusicLevelExt::DisposeImpl() {
  AudioUtils::Reset(_finishEffect, false);
  AudioUtils::Reset(_idleEffect, true);
  AudioUtils::Stop(_waiting);
  AudioUtils::Stop(_playing);
}

}  // namespace game
