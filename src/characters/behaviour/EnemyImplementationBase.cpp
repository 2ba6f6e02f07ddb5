#include "characters/behaviour/EnemyImplementationBase.h"

#include "characters/Character.h"
#include "characters/bots/BotStateTransitionController.h"
#include "characters/looks/CharacterVisibilityController.h"
#include "characters/looks/IdlePoses.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/PatrolController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"

namespace game {

REGISTER(EnemyImplementationBase)

void EnemyImplementationBase::Initialize() {
  _movementController->Initialize();
  _transitionController->Initialize(StartsWithLevel());
  _patrolController->Initialize();
}

void EnemyImplementationBase::Dispose() {
  _movementController->Dispose();
  _transitionController->Dispose();
  _characterTargetingController->Dispose();
  _patrolController->Dispose();
}

void EnemyImplementationBase::Damaged() { Character().CharacterVisibilityController()->PlayShine(); }
void EnemyImplementationBase::FinishDamaged() { Character().CharacterVisibilityController()->SwitchShine(false); }
void EnemyImplementationBase::BlockAll() {
  _transitionController->SetEnabled(false);
  if (auto* habits = Owner().Get<IdlePoses>()) habits->SetEnabled(false);
}

}  // namespace game
