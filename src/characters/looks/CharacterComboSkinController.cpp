#include "characters/looks/CharacterComboSkinController.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "core/scene/RendererOverrides.h"
#include "core/time/DelayManager.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/visuals/CharacterMeshRendererSkinController.h"
#include "skins/visuals/CharacterSkinController.h"
#include "skins/visuals/CommonSkinVisualPart.h"

namespace game {

REGISTER(CharacterComboSkinController)
REGISTER(PlayerSkinControllerImplementation)
REGISTER(EnemySkinControllerImplementation)

void CharacterComboSkinController::Initialize() {
  CharacterSkinControllerBase::Initialize();
  _skinController->Initialize();
  if (_characterObjectsSkinController) _characterObjectsSkinController->Initialize();
  _characterVisibilityController->Initialize();
}

Sprite* CharacterComboSkinController::Head() const {
  const CharacterSkinReward* skin = Implementation() ? Implementation()->Skin() : nullptr;
  return skin ? skin->Head() : nullptr;
}

void CharacterComboSkinController::Dispose() {
  CharacterSkinControllerBase::Dispose();
  _skinController->Dispose();
  if (_characterObjectsSkinController) {
    _characterObjectsSkinController->ClearAll(false);
    _characterObjectsSkinController->Dispose();
  }
  _characterVisibilityController->SwitchShine(false);
  _refresh.Stop();
}

void CharacterComboSkinController::SetSkin(const game::SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  if (const auto* character = dynamic_cast<const CharacterSkinInfo*>(&skinInfo)) {
    if (_characterObjectsSkinController) _characterObjectsSkinController->ClearAll(false);
    _animatorController->SetAvatar(character->Avatar);
    _skinController->SetSkin(*character, true);
    SetSkinInfo(*character);
    if (_characterObjectsSkinController && character->ObjectSkinInfo)
      _characterObjectsSkinController->SetSkin(*character->ObjectSkinInfo, true);
    _refresh = DelayManager::Instance().ExecuteInOneFrame({this, &CharacterComboSkinController::Refresh});
  }
  if (const auto* weapon = dynamic_cast<const WeaponRewardSkinInfo*>(&skinInfo); weapon && _weaponControllerBase)
    _weaponControllerBase->SetWeapon(*weapon, _visualVisibilityType);
  CommonSkinVisualPart::SetVisibilityType(Owner(), _visualVisibilityType);
}

void CharacterComboSkinController::SetSkinInfo(const CharacterSkinInfo& skinInfo) {
  _skinInfo = &skinInfo;
  OnSkinInfoChangedEvent(skinInfo);
}

void CharacterComboSkinController::ClearSkin() {
  CharacterSkinControllerBase::ClearSkin();
  if (_characterObjectsSkinController) _characterObjectsSkinController->ClearAll(false);
}

void CharacterComboSkinController::BlockAll() {
  if (Implementation()) Implementation()->Dispose();
}

void CharacterComboSkinController::SetBodyColor(const Color& color) {
  static const int kColor = PropertyId("_Color");
  const auto tint = [&color](const auto& containers) {
    for (const auto& container : containers)
      if (container.SkinType == SkinType::FullBody && container.Renderer)
        RendererOverrides(*container.Renderer).SetColor(kColor, color);
  };
  if (const auto* rigid = dynamic_cast<CharacterMeshRendererSkinController*>(_skinController.Get()))
    tint(rigid->SkinContainers());
  else if (const auto* skinned = dynamic_cast<CharacterSkinController*>(_skinController.Get()))
    tint(skinned->SkinContainers());
}

void CharacterComboSkinController::Refresh() { _characterVisibilityController->Refresh(); }

// ---- Whose skins

void PlayerSkinControllerImplementation::Initialize(CharacterSkinControllerBase& controller) {
  CharacterSkinControllerImplementationBase::Initialize(controller);
  for (ISkinHandler* handler : {static_cast<ISkinHandler*>(&CharacterSkinHandler::Instance()),
                                static_cast<ISkinHandler*>(&WeaponSkinHandler::Instance())}) {
    _heard.Hear(handler->OnChangeUsedSkin(), this, &PlayerSkinControllerImplementation::SkinChanged);
    if (SkinRewardEntity* worn = handler->UsedSkinEntity()) SkinChanged(*worn);
  }
}

void PlayerSkinControllerImplementation::Dispose() { _heard.End(); }

void PlayerSkinControllerImplementation::SkinChanged(SkinRewardEntity& entity) {
  SkinController()->SetSkin(*entity.Reward().SkinInfo(), true);
}

void EnemySkinControllerImplementation::Initialize(CharacterSkinControllerBase& controller) {
  CharacterSkinControllerImplementationBase::Initialize(controller);
  if (_skin) controller.SetSkin(*_skin->SkinInfo(), true);
  for (WeaponSkinReward* weapon : _weapons) controller.SetSkin(*weapon->SkinInfo(), true);
}

}  // namespace game
