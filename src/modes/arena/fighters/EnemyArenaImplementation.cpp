#include "modes/arena/fighters/EnemyArenaImplementation.h"

#include "characters/Character.h"
#include "characters/bots/BotStateTransitionController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "feedback/EffectSpawner.h"

namespace game {

REGISTER(EnemyArenaImplementation)

void EnemyArenaImplementation::StartLevel() {
  CharacterTargetingController()->Initialize();
  Character().SetCharacterState(CharacterState::Falling);
  TransitionController().SetEnabled(true);
}

void EnemyArenaImplementation::BlockAll() {
  EnemyImplementationBase::BlockAll();
  Character().CharacterWeaponController()->FinishAttack();  // else his weapon would still draw him to it
}

void EnemyArenaImplementation::SpawnSpawnEffect() {
  if (_arenaSpawnEffect) _arenaSpawnEffect->Spawn();
}
void EnemyArenaImplementation::SpawnDieEffect() {
  if (!_arenaDieEffect) return;
  _arenaDieEffect->GetTransform().SetPosition(Character().CenterPoint()->Position());
  _arenaDieEffect->Spawn();
}

}  // namespace game
