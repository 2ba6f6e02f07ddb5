#pragma once
#include "engine/render/Surroundings.h"
#include "levels/GameStateEntity.h"
#include "skins/shop/ShopScreen.h"

namespace game {

class CharacterVisual;
class EffectSpawner;
class LocalSkinShopSection;
class SkinRewardEntity;
class SpawnedEffect;
class WeaponBase;
class WeaponRewardSkinInfo;

/// How the figure on the stage is looked at while a page with this kind of skins is open, and what it does then.
struct ShopSkinInfo {
  VALUE(ShopSkinInfo, CameraType, SkinType, CameraTarget, SelectAnimationTriggerName)
  std::string CameraType;
  std::string SkinType;
  Ref<Transform> CameraTarget;
  std::string SelectAnimationTriggerName;
  Ref<LocalSkinShopSection> Section;  // the page
};

/// A shop: a figure on its stage, which wears whatever is touched, and a screen with the skins.
template <class T>
class ShopGameStateEntity : public GameStateEntity<T> {
 public:
  void SelectCharacter();

 protected:
  void Show() override;
  void Hide() override;
  void SwitchActivity(bool isActive, bool isInitialize) override;
  /// The screen that belongs to it.
  virtual ShopScreen* ShowShopScreen() = 0;

  Ref<CharacterVisual> _character;
  std::vector<ShopSkinInfo> _cameraSkinInfos;
  Ref<SceneObject> _shopObject;  // stays while either shop is open
  bool _isMainShop = false;      // weapons have a say in how they are looked at
  Ref<EffectSpawner> _newSkinEffect;

 private:
  void SectionChanged(SectionBase* section);
  void WeaponInstantiated(WeaponBase& weapon, const WeaponRewardSkinInfo& info);
  void SetupWeaponCamera();
  /// The figure shows what it has on now.
  void SkinWorn(SkinRewardEntity&) { SelectCharacter(); }
  void SkinAdded(SkinRewardEntity&);

  Ref<ShopScreen> _shopScreen;
  ShopSkinInfo _currentInfo;
  Ref<CameraController> _cameraController;
  std::string _sectionSkinType;
  Surroundings _surroundings;  // of the level, which comes back
  Ref<const WeaponRewardSkinInfo> _weaponInfo;
  Ref<SpawnedEffect> _party;  // for the latest new skin
  Listeners _heard;
};

class CharacterShopGameStateEntity : public ShopGameStateEntity<CharacterShopGameStateEntity> {
  FIELDS(CharacterShopGameStateEntity, ShopGameStateEntity<CharacterShopGameStateEntity>, _stateObject, _gameState,
         _gameStateEntityInfo, _character, _cameraSkinInfos, _shopObject, _isMainShop, _newSkinEffect)
 protected:
  ShopScreen* ShowShopScreen() override;
};
class WeaponShopGameStateEntity : public ShopGameStateEntity<WeaponShopGameStateEntity> {
  FIELDS(WeaponShopGameStateEntity, ShopGameStateEntity<WeaponShopGameStateEntity>, _stateObject, _gameState,
         _gameStateEntityInfo, _character, _cameraSkinInfos, _shopObject, _isMainShop, _newSkinEffect)
 protected:
  ShopScreen* ShowShopScreen() override;
};

extern template class ShopGameStateEntity<CharacterShopGameStateEntity>;
extern template class ShopGameStateEntity<WeaponShopGameStateEntity>;

}  // namespace game
