#pragma once
#include "characters/looks/CharacterVisibilityController.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/visuals/CharacterObjectsSkinController.h"
#include "skins/visuals/VisualPartVisibilityType.h"

namespace game {

class CharacterAnimatorController;
class CharacterWeaponControllerBase;

/// Dresses a whole figure: its body, what it wears, and the weapon in its hands. Which skins those are, its
/// implementation says.
class CharacterComboSkinController : public CharacterSkinControllerBase {
  FIELDS(CharacterComboSkinController, CharacterSkinControllerBase, _visualVisibilityType, _animatorController,
         _skinController, _weaponControllerBase, _characterObjectsSkinController, _characterVisibilityController)
 public:
  Event<const CharacterSkinInfo&> OnSkinInfoChangedEvent;

  const CharacterSkinInfo* SkinInfo() const { return _skinInfo; }
  /// The picture of the head; none when there is none.
  Sprite* Head() const;
  /// Only tells of it.
  void SetSkinInfo(const CharacterSkinInfo& skinInfo);
  game::CharacterVisibilityController* CharacterVisibilityController() const { return _characterVisibilityController; }

  void Initialize() override;
  void Dispose() override;
  void SetSkin(const game::SkinInfo& skinInfo, bool shouldDisableOther) override;
  void ClearSkin() override;
  /// The figure keeps its look, whatever the player puts on from now on.
  void BlockAll();
  /// Of what is worn as one piece; a skin of many parts has its own colours.
  void SetBodyColor(const Color& color);

 private:
  void Refresh();

  VisualPartVisibilityType _visualVisibilityType = VisualPartVisibilityType::None;
  Ref<CharacterAnimatorController> _animatorController;
  Ref<CharacterSkinControllerBase> _skinController;
  Ref<CharacterWeaponControllerBase> _weaponControllerBase;
  Ref<CharacterObjectsSkinController> _characterObjectsSkinController;
  Ref<game::CharacterVisibilityController> _characterVisibilityController;

  Ref<const CharacterSkinInfo> _skinInfo;
  Task<> _refresh;
};

/// Wears what the player has put on, and changes with it.
class PlayerSkinControllerImplementation : public CharacterSkinControllerImplementationBase {
  FIELDS(PlayerSkinControllerImplementation, CharacterSkinControllerImplementationBase)
 public:
  void Initialize(CharacterSkinControllerBase& controller) override;
  void Dispose() override;

 private:
  void SkinChanged(SkinRewardEntity& entity);
  Listeners _heard;
};

class WeaponSkinReward;

/// Wears what its asset, or the arena, says.
class EnemySkinControllerImplementation : public CharacterSkinControllerImplementationBase {
  FIELDS(EnemySkinControllerImplementation, CharacterSkinControllerImplementationBase, _skin, _weapons)
 public:
  void Initialize(CharacterSkinControllerBase& controller) override;
  const CharacterSkinReward* Skin() const override { return _skin; }

 private:
  Ref<CharacterSkinReward> _skin;
  std::vector<Ref<WeaponSkinReward>> _weapons;
};

}  // namespace game
