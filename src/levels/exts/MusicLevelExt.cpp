#include "levels/exts/MusicLevelExt.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "audio/sources/AudioSystemSource.h"
#include "characters/Character.h"
#include "engine/sound/AudioSource.h"
#include "levels/fights/CharactersLevelExt.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(PlaceMusic)
REGISTER(MusicLevelExt)

void MusicLevelExt::CreateImpl() {
  if (auto* all = Level()->Exts().GetExt<CharactersLevelExt>())
    all->OnCharacterKilled.Add(this, &MusicLevelExt::OnKilled);
}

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

void MusicLevelExt::OnKilled(Character&) {
  AudioSystemSource* source;
  if (Level()->Exts().GetExt<CharactersLevelExt>()->Enemies().size() != 1) return;
  if (!AudioSystemManager::Instance().TryGetExisted(_playing, source)) return;
  Tween::Between(source, source->Sound().Pitch(), _lastPitch, 0.8, [source](float pitch) {
    source->Sound().SetPitch(pitch);
  }).Unscaled();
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
