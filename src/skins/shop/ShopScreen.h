#pragma once
#include "screens/ScreenBase.h"
#include "screens/sections/SectionsComponent.h"

namespace game {

/// A screen with tabs before a figure on its stage. Show data that say so (`IShopScreenShowInfo`) open one of the tabs.
class ShopScreen : public ScreenBase {
  FIELDS(ShopScreen, ScreenBase, _sectionsComponent)
 public:
  game::SectionsComponent& SectionsComponent() const { return *_sectionsComponent; }

 private:
  Ref<game::SectionsComponent> _sectionsComponent;
};

struct ShopScreenShowInfo : ScreenShowInfo, IShopScreenShowInfo {};

class CharacterShopScreen : public ShopScreen {
  FIELDS(CharacterShopScreen, ShopScreen)
};
class WeaponShopScreen : public ShopScreen {
  FIELDS(WeaponShopScreen, ShopScreen)
};
/// As the arena's lobby opens it.
class ArenaCharacterShopScreen : public ShopScreen {
  FIELDS(ArenaCharacterShopScreen, ShopScreen)
};

}  // namespace game
