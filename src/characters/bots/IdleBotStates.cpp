#include "characters/bots/IdleBotStates.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/PatrolController.h"
#include "characters/ragdoll/CharacterRagdollController.h"

namespace game {

REGISTER(BotStartStateLink)
REGISTER(IdleBotStateLink)
REGISTER(IdleBotStateSettings)
REGISTER(PatrolBotStateLink)

bool BotStartState::CanEntry() const { return Character->CharacterState() == CharacterState::Idle; }

// In the air he would get up half in a ledge that he falls past.
bool IdleBotState::CanEntry() const {
  constexpr float kAtRest = 1;
  return std::abs(Character->CharacterRagdollController()->HipsEntitiy().Rigidbody().Velocity().y) < kAtRest;
}

void IdleBotState::StateEntry() {
  SetCanExit(true);
  EnemyImplementation->MovementController()->Stop();  // a blow may have carried him off his way
  Character->SetCharacterState(CharacterState::Idle);
}

void PatrolBotState::StateEntry() {
  SetCanExit(true);
  Character->SetCharacterState(CharacterState::Idle);  // he may have aimed until now
  EnemyImplementation->MovementController()->SetIsManualControlRotate(false);
  EnemyImplementation->PatrolController()->ContinuePatrol();
  Character->SwitchConstraints(true);
}
void PatrolBotState::UpdateState(float) { EnemyImplementation->PatrolController()->UpdatePatrol(); }
void PatrolBotState::StateExit() {
  EnemyImplementation->PatrolController()->BreakPatrol();
  Character->SwitchConstraints(false);
}

}  // namespace game
