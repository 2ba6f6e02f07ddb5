#include "characters/bots/TeleportBotState.h"

#include "characters/Character.h"

namespace game {

REGISTER(TeleportBotStateLink)
REGISTER(TeleportBotStateSettings)

void TeleportBotState::StateEntry() {
  BotStateBase::StateEntry();
  const auto& points = Character->TeleportPoints();
  if (points.empty()) return SetCanExit(true);
  const int index = std::min(++_currentTeleportIndex, int(points.size()) - 1);
  Character->SetImmortally(ImmortalReasons::Teleport, true);
  Character->TeleportCharacter(points[size_t(index)]->Position(), {this, &TeleportBotState::Arrived});
}

void TeleportBotState::Arrived() {
  Character->SetCharacterState(CharacterState::Idle);
  SetCanExit(true);
}

void TeleportBotState::StateExit() { Character->SetImmortally(ImmortalReasons::Teleport, false); }

}  // namespace game
