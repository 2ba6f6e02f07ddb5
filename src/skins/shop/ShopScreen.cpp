#include "skins/shop/ShopScreen.h"

namespace game {

REGISTER(ShopScreen)
REGISTER(CharacterShopScreen)
REGISTER(WeaponShopScreen)
REGISTER(ArenaCharacterShopScreen)

}  // namespace game
