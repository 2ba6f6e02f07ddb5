#pragma once
#include "skins/visuals/CharacterSkinControllerBase.h"
#include "skins/visuals/VisualPartVisibilityType.h"

namespace game {

class CharacterWeaponControllerBase;

/// Shows a weapon in its skin where nobody holds it.
class WeaponSkinController : public CharacterSkinControllerBase {
  FIELDS(WeaponSkinController, CharacterSkinControllerBase, _visualVisibilityType, _weaponControllerBase)
 public:
  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;

 private:
  VisualPartVisibilityType _visualVisibilityType = VisualPartVisibilityType::None;
  Ref<CharacterWeaponControllerBase> _weaponControllerBase;
};

}  // namespace game
