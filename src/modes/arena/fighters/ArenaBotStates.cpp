#include "modes/arena/fighters/ArenaBotStates.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/maths/Random.h"
#include "modes/arena/fight/LevelArena.h"
#include "modes/arena/fighters/CharacterArenaTargetingController.h"

namespace game {

REGISTER(TargetingArenaBotStateLink)
REGISTER(TargetingArenaBotStateSettings)
REGISTER(TeleportArenaBotStateLink)
REGISTER(TeleportArenaBotStateSettings)

void TargetingArenaBotState::UpdateState(float) {
  if (!CanAttack()) return;
  auto& sight = dynamic_cast<CharacterArenaTargetingController&>(*EnemyImplementation->CharacterTargetingController());
  sight.SetNewTarget();
  if (sight.CurrentTarget()) Attack(sight.CurrentTarget()->CenterPoint()->Position());
}

void TeleportArenaBotState::StateEntry() {
  BotStateBase::StateEntry();
  const auto& settings = RequiredSettings<TeleportArenaBotStateSettings>();
  const auto& level = dynamic_cast<LevelArena&>(*Character->Level());
  std::vector<glm::vec3> points;
  const float chance = settings.TeleportChanceCurve(Character->HealthComponent()->HealthRatio());
  if (Random::Range(0.f, 1.f) < chance)
    for (const glm::vec3& point : level.TeleportPoints())
      if (glm::distance(point, Character->CenterPoint()->Position()) >= settings.MinTeleportDistance)
        points.push_back(point);
  if (points.empty()) return SetCanExit(true);
  Character->SetImmortally(true);
  Character->TeleportCharacter(Random::Element(points), {this, &TeleportArenaBotState::Arrived});
}

void TeleportArenaBotState::Arrived() {
  Character->CharacterWeaponController()->ResetToCharacter();
  Character->SetCharacterState(CharacterState::Idle);
  SetCanExit(true);
}

void TeleportArenaBotState::StateExit() { Character->SetImmortally(false); }

}  // namespace game
