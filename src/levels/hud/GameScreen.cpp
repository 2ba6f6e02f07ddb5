#include "levels/hud/GameScreen.h"

#include "characters/Character.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(GameScreen)

std::shared_ptr<GameScreenShowInfo> GameScreenShowInfo::Of(LevelBase& level) {
  auto info = std::make_shared<GameScreenShowInfo>();
  info->Enemies = level.Enemies();
  std::ranges::partition(info->Enemies,
                         [&level](const auto& enemy) { return level.CharactersLevelExt()->IsBoss(*enemy); });
  info->Level = &level;
  info->HasAnnouncers = level.IsNormalLevel();
  info->HasBossBar = level.IsBossLevel();
  return info;
}

}  // namespace game
