#include "characters/weapons/CharacterWeaponControllerBase.h"

#include "characters/looks/CharacterComboSkinController.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "characters/weapons/ThrowableWeaponBot.h"
#include "engine/objects/Scene.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

REGISTER(CharacterWeaponControllerBase)
REGISTER(CharacterWeaponControllerVisual)

void CharacterWeaponControllerBase::Initialize() {
  if (_comboSkinController)
    _heard.Hear(_comboSkinController->OnSkinInfoChangedEvent, this, &CharacterWeaponControllerBase::SetCharacterInfo);
}

void CharacterWeaponControllerBase::Dispose() {
  _heard.End();
  for (WeaponBase* weapon : _weapons)
    if (weapon) DisableWeapon(*weapon, false);
}

const SceneObject* CharacterWeaponControllerBase::GetWeaponTemplate(const WeaponRewardSkinInfo& info) const {
  return _useArenaWeapons && info.WeaponArenaTemplate ? info.WeaponArenaTemplate : info.WeaponTemplate;
}

void CharacterWeaponControllerBase::SetWeapon(const WeaponRewardSkinInfo& info, VisualPartVisibilityType type) {
  const SceneObject* original = GetWeaponTemplate(info);
  if (!original) return;
  const WeaponAttachType attachType = original->Get<WeaponBase>()->AttachType();
  const auto held = std::find_if(_weapons.begin(), _weapons.end(),
                                 [&](const auto& weapon) { return weapon && weapon->AttachType() == attachType; });
  if (held != _weapons.end()) DisableWeapon(**held, true);
  InstantiateWeapon(info, type);
}

WeaponBase& CharacterWeaponControllerBase::InstantiateWeapon(const WeaponRewardSkinInfo& info,
                                                             VisualPartVisibilityType) {
  const SceneObject& original = *GetWeaponTemplate(info);
  const auto point = std::find_if(_attachPoints.begin(), _attachPoints.end(), [&](const WeaponAttachPoint& one) {
    return one.Type == original.Get<WeaponBase>()->AttachType();
  });
  if (point == _attachPoints.end())
    throw std::runtime_error(fmt::format("{} has no place for the weapon {}", Owner().Name(), original.Name()));
  // An opponent throws what the player throws, in his own time.
  static const std::array ofBot{Becoming{&ThrowableWeapon::StaticClass(), &ThrowableWeaponBot::StaticClass()}};
  auto made = CopyTree(original, _useArenaWeapons ? std::span<const Becoming>(ofBot) : std::span<const Becoming>());
  SceneObject* parent = point->Parent ? &point->Parent->Owner() : Around();
  SceneObject& held = parent ? parent->AddChild(std::move(made)) : Scenes::Active().Adopt(std::move(made));
  auto& weapon = *held.Get<WeaponBase>();
  OnWeaponInstantiated(weapon, info);
  if (point->AttachPoint)
    weapon.Root().SetPosition(point->AttachPoint->GetTransform().Position() + weapon.Root().Position() -
                              weapon.AttachPoint().Position());
  else
    weapon.GetTransform().SetLocalPosition(glm::vec3(0));
  InitializeWeapon(weapon);
  return weapon;
}

void CharacterWeaponControllerBase::InitializeWeapon(WeaponBase& weapon) {
  weapon.Initialize();
  _weapons.emplace_back(&weapon);
  RefreshColor();
}

void CharacterWeaponControllerBase::DisableWeapon(WeaponBase& weapon, bool shouldDestroy) {
  DisposeWeapon(weapon);
  if (shouldDestroy) {
    std::erase(_weapons, &weapon);
    Destroy(weapon.Owner());
  } else {
    weapon.SwitchAttaching(false);
    if (SceneObject* around = Around()) weapon.Owner().SetParent(around);
  }
}

void CharacterWeaponControllerBase::DisposeWeapons() {
  while (!_weapons.empty()) {
    if (WeaponBase* weapon = _weapons.front())
      DisableWeapon(*weapon, true);
    else
      _weapons.erase(_weapons.begin());
  }
}

void CharacterWeaponControllerBase::SetArenaColor(const Color& color) {
  for (WeaponBase* weapon : _weapons) weapon->SetArenaColor(color);
}

void CharacterWeaponControllerBase::RefreshColor() {
  if (_comboSkinController && _comboSkinController->SkinInfo()) SetCharacterInfo(*_comboSkinController->SkinInfo());
}

void CharacterWeaponControllerBase::SetCharacterInfo(const CharacterSkinInfo& info) {
  for (WeaponBase* weapon : _weapons) weapon->SetColor(info.CharacterColor);
}

WeaponBase& CharacterWeaponControllerVisual::InstantiateWeapon(const WeaponRewardSkinInfo& info,
                                                               VisualPartVisibilityType type) {
  WeaponBase& weapon = CharacterWeaponControllerBase::InstantiateWeapon(info, type);
  const auto offset = std::find_if(info.Offsets.begin(), info.Offsets.end(),
                                   [&](const WeaponVisualOffset& one) { return one.Type == type; });
  if (offset != info.Offsets.end()) {
    weapon.GetTransform().SetLocalPosition(offset->VisualPositionsOffset);
    weapon.GetTransform().SetLocalRotation(FromAngles(offset->VisualRotationsOffset));
  }
  weapon.SetVisual(true);
  return weapon;
}

}  // namespace game
