#include "modes/LevelGameScreen.h"

#include "levels/fights/LevelBase.h"
#include "levels/model/LevelTypes.h"
#include "modes/arena/screens/GameScreenArena.h"
#include "modes/stealth/screens/StealthGameScreen.h"
#include "screens/ScreensManager.h"

namespace game {

void ShowGameScreen(LevelBase& level) {
  ScreensManager& screens = ScreensManager::Instance();
  if (level.LevelType() == LevelTypes::Stealth)
    screens.ShowScreen<StealthGameScreen>(StealthGameScreenShowInfo::Of(level));
  else if (level.LevelType() == LevelTypes::Arena)
    screens.ShowScreen<GameScreenArena>(GameScreenShowInfo::Of(level));
  else
    screens.ShowScreen<GameScreen>(GameScreenShowInfo::Of(level));
}

}  // namespace game
