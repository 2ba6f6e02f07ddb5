#include "skins/unlocks/FilledProgressSkinExt.h"

#include "core/save/CorvanelSave.h"
#include "skins/ISkinHandler.h"

namespace game {

REGISTER_AS(FilledProgressSkinGetSaveData, "Corvanel.Res.Skins.FilledProgressSkinGetSaveData")
REGISTER(FilledProgressSkinConfigExt)

void FilledProgressSkinExt::InitializeImpl() {
  _currentValue = &CorvanelSave::Instance().GetData<FilledProgressSkinGetSaveData>()->SkinsProgress[Skin().Id()];
  Skin().OnEntityRefreshed.Add(this, &FilledProgressSkinExt::EntityRefreshed);
  Skin().Handler().OnRemoveSkin().Add(this, &FilledProgressSkinExt::SkinRemoved);
}

void FilledProgressSkinExt::DisposeImpl() {
  Skin().OnEntityRefreshed.Remove(this, &FilledProgressSkinExt::EntityRefreshed);
  Skin().Handler().OnRemoveSkin().Remove(this, &FilledProgressSkinExt::SkinRemoved);
}

void FilledProgressSkinExt::EntityRefreshed() {
  _isEnabled = Skin().CurrentSkinState.Value() == SkinState::Locked;
  if (!_isEnabled) ResetProgress();
}

void FilledProgressSkinExt::SkinRemoved(SkinRewardEntity& entity) {
  if (&entity == &Skin()) ResetProgress();
}

}  // namespace game
