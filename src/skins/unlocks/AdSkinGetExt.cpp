#include "skins/unlocks/AdSkinGetExt.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER_AS(AdSkinGetSaveData, "Corvanel.Res.Skins.AdSkinGetSaveData")
REGISTER(AdSkinGetConfigExt)

void AdSkinGetExt::InitializeImpl() {
  // A skin that is taken back can be earned again.
  Skin().CurrentSkinState.OnValueChangedEvent += {this, &AdSkinGetExt::BindWhenLocked};
  BindWhenLocked(Skin().CurrentSkinState.Value());
}

void AdSkinGetExt::BindWhenLocked(SkinState state) {
  if (state != SkinState::Locked || _currentValue) return;
  _currentValue = &CorvanelSave::Instance().GetData<AdSkinGetSaveData>()->SkinsProgress[Skin().Id()];
  _currentValue->OnValueChangedEvent += {this, &AdSkinGetExt::ValueChanged};
}

void AdSkinGetExt::AddProgress(int value, const ResourceChangeInfo& changeInfo) {
  if (!_currentValue) return;
  _currentValue->SetValue(_currentValue->Value() + value);
  if (!IsCollected()) return;
  Skin().Collect(changeInfo);
  Skin().Use();
}

}  // namespace game
