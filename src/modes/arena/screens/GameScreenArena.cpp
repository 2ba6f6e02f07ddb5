#include "modes/arena/screens/GameScreenArena.h"

#include "screens/ScreensManager.h"

namespace game {

REGISTER(GameScreenArena)

void GameScreenArena::ShowFor(LevelBase& level) {
  ScreensManager::Instance().ShowScreen<GameScreenArena>(GameScreenShowInfo::Of(level));
}

}  // namespace game
