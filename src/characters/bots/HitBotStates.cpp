#include "characters/bots/HitBotStates.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"

namespace game {

REGISTER(DamagedBotStateLink)
REGISTER(DamagedArenaBotStateLink)
REGISTER(FallingBotStateLink)
REGISTER(FallingBotStateSettings)
REGISTER(FallingArenaBotStateLink)
REGISTER(FallingArenaBotStateSettings)

bool DamagedBotState::CanEntry() const { return Character->CharacterState() == CharacterState::Damaged; }

void DamagedBotState::StateEntry() {
  BotStateBase::StateEntry();
  Character->SetImmortally(ImmortalReasons::Stun, true);
}
void DamagedBotState::UpdateState(float) { SetCanExit(Character->CharacterState() != CharacterState::Damaged); }
void DamagedBotState::StateExit() { Character->SetImmortally(ImmortalReasons::Stun, false); }

void FallingBotState::StateEntry() {
  BotStateBase::StateEntry();
  Character->SetCharacterState(CharacterState::Falling);
  _fall = Fall();
}

Task<> FallingBotState::Fall() {
  const float seconds = RequiredSettings<FallingBotStateSettings>().FallingDuration.RandomValue();
  co_await Seconds(double(seconds * EnemyImplementation->PauseFactor));
  SetCanExit(true);
}

}  // namespace game
