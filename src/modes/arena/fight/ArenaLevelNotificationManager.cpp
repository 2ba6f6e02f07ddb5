#include "modes/arena/fight/ArenaLevelNotificationManager.h"

#include "characters/Character.h"
#include "modes/arena/fight/LevelArena.h"
#include "modes/arena/fighters/EnemyArenaImplementation.h"

namespace game {

REGISTER(ArenaLevelNotificationManager)

void ArenaLevelNotificationManager::Initialize(LevelArena& level) {
  _levelArena = &level;
  _heard.Hear(level.OnEnemyKill, this, &ArenaLevelNotificationManager::OnEnemyKill);
}

void ArenaLevelNotificationManager::Dispose() { _heard.End(); }

void ArenaLevelNotificationManager::OnEnemyKill(EnemyArenaImplementation& enemy, Character* killer) {
  if (!killer) return;
  const auto* arena = IArenaCharacterImplementation::Of(*killer);
  OnNotificationAdd({_killTextPattern, arena ? arena->CountryInfo().Name : "", enemy.CountryInfo().Name});
}

}  // namespace game
