#include "levels/exts/MusicLevelExt.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"

namespace game {

REGISTER(MusicLevelExt)

void MusicLevelExt::InitializeImpl() { AudioUtils::Play(_waiting); }

void MusicLevelExt::StartLevel() {
  AudioUtils::Stop(_waiting);
  AudioUtils::Play(_playing);
}

void MusicLevelExt::DisposeImpl() {
  AudioUtils::Stop(_waiting);
  AudioUtils::Stop(_playing);
}

}  // namespace game
