#include "levels/exts/MusicLevelExt.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioUtils.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "audio/sources/AudioSystemSource.h"
#include "characters/Character.h"
#include "engine/sound/AudioSource.h"
#include "levels/exts/PlaceMusic.h"
#include "levels/fights/CharactersLevelExt.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(MusicLevelExt)

void MusicLevelExt::CreateImpl() {
  _characters = Level()->Exts().GetExt<CharactersLevelExt>();
  if (_characters) _characters->OnCharacterKilled.Add(this, &MusicLevelExt::CharacterOnKilled);
}

void MusicLevelExt::InitializeImpl() {
  if (const auto* place = _playing ? nullptr : Level()->Owner().GetInTree<PlaceMusic>()) _playing = place->Playing();
  AudioUtils::PlayOn(_waiting);
  AudioUtils::Apply(_idleEffect, true);
}

void MusicLevelExt::StartLevel() {
  AudioUtils::Stop(_waiting);
  AudioUtils::PlayOn(_playing);
  AudioUtils::Reset(_idleEffect, false);
}

void MusicLevelExt::CharacterOnKilled(Character&) {
  constexpr double kClimb = 0.8;
  AudioSystemSource* source = nullptr;
  if (_characters->Enemies().size() != 1 || !AudioSystemManager::Instance().TryGetExisted(_playing, source)) return;
  AudioSource& tune = source->Sound();
  Tween::Between(&tune, tune.Pitch(), _lastPitch, kClimb, &AudioSource::SetPitch).Unscaled();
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
