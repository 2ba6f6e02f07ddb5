#pragma once
#include "characters/weapons/WeaponBase.h"
#include "core/events/Listeners.h"
#include "skins/visuals/VisualPartVisibilityType.h"

namespace game {

class CharacterComboSkinController;
class CharacterSkinInfo;
class CollisionEntity;
class WeaponRewardSkinInfo;

/// Where a figure holds one kind of weapon.
struct WeaponAttachPoint {
  VALUE(WeaponAttachPoint, Type, Parent, AttachPoint)
  WeaponAttachType Type = WeaponAttachType::SkeletonHandsMain;
  Ref<Transform> Parent;  // beside the figure, when unset
  Ref<CollisionEntity> AttachPoint;
};

/// The weapons of a figure: those of the skins that it wears, and those of its template.
class CharacterWeaponControllerBase : public Component {
  FIELDS(CharacterWeaponControllerBase, Component, _comboSkinController, _attachPoints, _useArenaWeapons)
 public:
  Event<WeaponBase&, const WeaponRewardSkinInfo&> OnWeaponInstantiated;

  const std::vector<Ref<WeaponBase>>& Weapons() const { return _weapons; }
  WeaponBase* MainWeapon() const { return _weapons.empty() ? nullptr : _weapons.front().Get(); }
  bool IsWeaponReady() const { return MainWeapon() && MainWeapon()->IsWeaponReady(); }

  virtual void Initialize();
  virtual void Dispose();
  /// Takes the place of the weapon that was held there.
  void SetWeapon(const WeaponRewardSkinInfo& info, VisualPartVisibilityType type);
  virtual void InitializeWeapon(WeaponBase& weapon);
  /// Destroyed, or dropped.
  void DisableWeapon(WeaponBase& weapon, bool shouldDestroy);
  void DisposeWeapons();
  virtual void SetArenaColor(const Color& color);
  void RefreshColor();

 protected:
  virtual WeaponBase& InstantiateWeapon(const WeaponRewardSkinInfo& info, VisualPartVisibilityType type);
  virtual void DisposeWeapon(WeaponBase& weapon) { weapon.Dispose(); }

 private:
  const SceneObject* GetWeaponTemplate(const WeaponRewardSkinInfo& info) const;
  void SetCharacterInfo(const CharacterSkinInfo& info);
  SceneObject* Around() const { return Owner().Parent(); }

  Ref<CharacterComboSkinController> _comboSkinController;
  std::vector<WeaponAttachPoint> _attachPoints;
  bool _useArenaWeapons = false;
  std::vector<Ref<WeaponBase>> _weapons;
  Listeners _heard;
};

/// Of a figure that is only shown.
class CharacterWeaponControllerVisual : public CharacterWeaponControllerBase {
  FIELDS(CharacterWeaponControllerVisual, CharacterWeaponControllerBase)
 protected:
  WeaponBase& InstantiateWeapon(const WeaponRewardSkinInfo& info, VisualPartVisibilityType type) override;
};

}  // namespace game
