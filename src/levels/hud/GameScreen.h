#pragma once
#include "screens/ScreenBase.h"

namespace game {

class Character;
class LevelBase;

/// What the parts of a screen inside a level need to know.
struct GameScreenShowInfo : ScreenShowInfo {
  std::vector<Ref<Character>> Enemies;  // a boss comes first
  Ref<LevelBase> Level;
  bool HasAnnouncers = false;
  bool HasBossBar = false;

  static std::shared_ptr<GameScreenShowInfo> Of(LevelBase& level);
};

/// Over a level that is being played. All that it shows are its parts.
class GameScreen : public ScreenBase {
  FIELDS(GameScreen, ScreenBase)
};

}  // namespace game
