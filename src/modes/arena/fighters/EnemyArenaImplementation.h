#pragma once
#include "characters/behaviour/EnemyImplementationBase.h"
#include "modes/arena/fighters/IArenaCharacterImplementation.h"

namespace game {

class EffectSpawner;

/// An opponent in an arena. He sleeps until the fight begins.
class EnemyArenaImplementation : public EnemyImplementationBase, public IArenaCharacterImplementation {
  FIELDS(EnemyArenaImplementation, EnemyImplementationBase, _arenaDieEffect, _arenaSpawnEffect)
 public:
  void StartLevel() override;
  void BlockAll() override;

  void SpawnSpawnEffect();
  /// Where he is when he leaves the fight.
  void SpawnDieEffect();

 protected:
  bool StartsWithLevel() const override { return false; }
  game::Character& ArenaCharacter() const override { return Character(); }

 private:
  Ref<EffectSpawner> _arenaDieEffect, _arenaSpawnEffect;
};

}  // namespace game
