#include "skins/unlocks/FilledProgressSkinExt.h"

#include "core/save/CorvanelSave.h"
#include "skins/ISkinHandler.h"

namespace game {

REGISTER_AS(FilledProgressSkinGetSaveData, "Corvanel.Res.Skins.FilledProgressSkinGetSaveData")
REGISTER(FilledProgressSkinConfigExt)

void FilledProgressSkinExt::InitializeImpl() {
  _currentValue = &CorvanelSave::Instance().GetData<FilledProgressSkinGetSaveData>()->SkinsProgress[Skin().Id()];
  _heard.Hear(Skin().OnEntityRefreshed, this, &FilledProgressSkinExt::EntityRefreshed);
  _heard.Hear(Skin().Handler().OnRemoveSkin(), this, &FilledProgressSkinExt::SkinRemoved);
}

void FilledProgressSkinExt::EntityRefreshed() {
  _isEnabled = Skin().CurrentSkinState.Value() == SkinState::Locked;
  if (!_isEnabled) ResetProgress();
}

void FilledProgressSkinExt::SkinRemoved(SkinRewardEntity& entity) {
  if (&entity == &Skin()) ResetProgress();
}

}  // namespace game
