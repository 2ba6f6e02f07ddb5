#pragma once
#include "core/events/Listeners.h"

namespace game {

class Character;
class EnemyArenaImplementation;
class LevelArena;

/// Somebody has beaten somebody.
struct ArenaNotificationInfo {
  std::string Format;  // a term: {0} is the victim, {1} the killer
  std::string Killer;
  std::string Victim;
};

/// Tells the screen who beat whom.
class ArenaLevelNotificationManager : public Component {
  FIELDS(ArenaLevelNotificationManager, Component, _killTextPattern)
 public:
  Event<const ArenaNotificationInfo&> OnNotificationAdd;

  void Initialize(LevelArena& level);
  void Dispose();

 private:
  void OnEnemyKill(EnemyArenaImplementation& enemy, Character* killer);

  std::string _killTextPattern = "{1} <size=130%><sprite=icons/axe></size> {0}";
  Ref<LevelArena> _levelArena;
  Listeners _heard;
};

}  // namespace game
