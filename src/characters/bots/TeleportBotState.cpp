#include "characters/bots/TeleportBotState.h"

#include "characters/Character.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"

namespace game {

REGISTER(TeleportBotStateLink)
REGISTER(TeleportBotStateSettings)

namespace {

/// He arrives stretched out below his hands, and would go on standing in the air.
void PutOnGround(Transform& figure) {
  constexpr float kAbove = 0.3f, kDeepest = 3;
  const auto ground =
      Physics::Ray(figure.Position() + glm::vec3(0, kAbove, 0), {0, -1, 0}, kDeepest, LayerNames::AllGround());
  if (ground) figure.SetPosition(figure.Position() + glm::vec3(0, kAbove - ground->distance, 0));
}

}  // namespace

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
  PutOnGround(Character->GetTransform());
  SetCanExit(true);
}

void TeleportBotState::StateExit() { Character->SetImmortally(ImmortalReasons::Teleport, false); }

}  // namespace game
