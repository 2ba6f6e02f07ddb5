#include "characters/looks/WeaponSkinController.h"

#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/visuals/CommonSkinVisualPart.h"

namespace game {

REGISTER(WeaponSkinController)

void WeaponSkinController::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  if (const auto* weapon = dynamic_cast<const WeaponRewardSkinInfo*>(&skinInfo))
    _weaponControllerBase->SetWeapon(*weapon, _visualVisibilityType);
  CommonSkinVisualPart::SetVisibilityType(Owner(), _visualVisibilityType);
}

}  // namespace game
