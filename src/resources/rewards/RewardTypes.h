#pragma once
#include <array>

namespace game {

/// The `RewardType` of the game's rewards.
struct RewardTypes {
  static constexpr const char* None = "None";
  static constexpr const char* CurrencyMain = "Main";
  static constexpr const char* AdSkip = "AdSkip";
  static constexpr const char* Premium = "Premium";
  static constexpr const char* Skin = "Skin";
  static constexpr const char* Key = "Key";
  static constexpr const char* Chest = "Chest";
  static constexpr const char* StealthBar = "StealthBar";
};

/// The `SkinRarity` of a skin, as its asset says it.
struct SkinRarity {
  static constexpr const char* Common = "common";
  static constexpr const char* Rare = "rare";
  static constexpr const char* Epic = "epic";
  static constexpr const char* Legendary = "legendary";
  static constexpr std::array All{Common, Rare, Epic, Legendary};
};

}  // namespace game
