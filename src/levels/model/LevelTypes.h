#pragma once

namespace game {

/// What a level's `_levelType` may say. It chooses the parts of the game screen, the result screen and the counter.
struct LevelTypes {
  static constexpr const char* Normal = "Normal";
  static constexpr const char* Boss = "Boss";
  static constexpr const char* Bonus = "Bonus";
  static constexpr const char* Arena = "Arena";
  static constexpr const char* Stealth = "Stealth";
  static constexpr const char* DailyEvents = "DailyEvents";
};

/// Over whom a level has marks on the screen.
struct WorldObjectConnectorTypes {
  static constexpr const char* Player = "Player";
  static constexpr const char* Default = "Default";  // all characters that have something to tell
};

/// Which hint a level shows.
struct LevelTutorialTypes {
  static constexpr const char* None = "None";
  static constexpr const char* Default = "Default";
  static constexpr const char* EightInput = "EightInput";
  static constexpr const char* TapInput = "TapInput";
};

}  // namespace game
