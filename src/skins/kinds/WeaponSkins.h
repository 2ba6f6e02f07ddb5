#pragma once
#include "skins/factory/FactoryRewards.h"
#include "skins/visuals/VisualPartVisibilityType.h"

namespace game {

/// Where a weapon lies in the hand of a figure that is only shown.
struct WeaponVisualOffset {
  VALUE(WeaponVisualOffset, Type, VisualPositionsOffset, VisualRotationsOffset)
  VisualPartVisibilityType Type = VisualPartVisibilityType::None;
  glm::vec3 VisualPositionsOffset{0};
  glm::vec3 VisualRotationsOffset{0};
};

/// What is held instead of the plain weapon.
class WeaponRewardSkinInfo : public SkinInfo, public IFactoryRewardSkinInfo {
  FIELDS(WeaponRewardSkinInfo, SkinInfo, PanelItemTemplate, WeaponTemplate, WeaponArenaTemplate, Offsets,
         VisualCameraPositionsOffset, VisualCameraRotationsOffset)
 public:
  Ref<SceneObject> PanelItemTemplate;
  Ref<SceneObject> WeaponTemplate;
  Ref<SceneObject> WeaponArenaTemplate;  // what opponents there hold, if it is another one
  std::vector<WeaponVisualOffset> Offsets;
  // For the camera of the shop.
  glm::vec3 VisualCameraPositionsOffset{0};
  glm::vec3 VisualCameraRotationsOffset{0};

  SceneObject* RewardTemplate() const override;
};

class WeaponSkinReward : public FactoryItemRewardBase {
  FIELDS(WeaponSkinReward, FactoryItemRewardBase, _skinInfo)
 public:
  WeaponSkinReward() : FactoryItemRewardBase("weapon", "pictures/weapons") {}
  const WeaponRewardSkinInfo& TypedSkinInfo() const { return *_skinInfo; }
  const game::SkinInfo* SkinInfo() const override { return _skinInfo.get(); }
  ISkinHandler& SkinHandler() const override;
  /// Takes the new weapon into the hand.
  void SkinCollected() override;

 private:
  std::unique_ptr<WeaponRewardSkinInfo> _skinInfo;
};

class WeaponSkinSaveData : public SkinsResourcesSaveData {
  FIELDS(WeaponSkinSaveData, SkinsResourcesSaveData)
 protected:
  std::string OldKey() const override { return "weapon"; }
};

/// The player's weapons.
class WeaponSkinHandler : public FactoryResourceHandlerBase<WeaponSkinHandler> {
 protected:
  std::string Prefix() const override { return "weapon"; }
  SkinsResourcesSaveData* SaveDataImpl() const override;
};

}  // namespace game
