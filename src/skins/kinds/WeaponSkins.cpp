#include "skins/kinds/WeaponSkins.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(WeaponRewardSkinInfo)
REGISTER(WeaponSkinReward)
REGISTER(WeaponSkinSaveData)

SceneObject* WeaponRewardSkinInfo::RewardTemplate() const {
  if (PanelItemTemplate) return PanelItemTemplate;
  const auto* common = WeaponSkinHandler::Instance().Config().GetConfigExt<FactoryRewardsConfigExt>();
  return common ? common->PanelItemTemplate.Get() : nullptr;
}

ISkinHandler& WeaponSkinReward::SkinHandler() const { return WeaponSkinHandler::Instance(); }

void WeaponSkinReward::SkinCollected() { WeaponSkinHandler::Instance().Use(Id(), 0); }

SkinsResourcesSaveData* WeaponSkinHandler::SaveDataImpl() const {
  return CorvanelSave::Instance().GetData<WeaponSkinSaveData>();
}

}  // namespace game
