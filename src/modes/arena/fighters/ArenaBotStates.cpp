#include "modes/arena/fighters/ArenaBotStates.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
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
  if (sight.CurrentTarget()) Attack(AimAt(sight.CurrentTarget()->CenterPoint()->Position()));
}

// With a ledge between them both could throw for ever: he sends his weapon into the open instead, and follows it.
glm::vec3 TargetingArenaBotState::AimAt(const glm::vec3& target) const {
  const glm::vec3 eye = EnemyImplementation->MovementController()->EyePoint->Position();
  const auto isHidden = [&eye](const glm::vec3& point) {
    const glm::vec3 way = point - eye;
    const float length = glm::length(way);
    return length > 0.1f && Physics::Ray(eye, way / length, length, LayerNames::AllGround());
  };
  if (!isHidden(target)) return target;
  std::vector<glm::vec3> open = dynamic_cast<const LevelArena&>(*Character->Level()).TeleportPoints();
  std::erase_if(open, isHidden);
  return open.empty() ? target : Random::Element(open);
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
  Character->SetImmortally(ImmortalReasons::Teleport, true);
  Character->TeleportCharacter(Random::Element(points), {this, &TeleportArenaBotState::Arrived});
}

void TeleportArenaBotState::Arrived() {
  Character->CharacterWeaponController()->ResetToCharacter();
  Character->SetCharacterState(CharacterState::Idle);
  SetCanExit(true);
}

void TeleportArenaBotState::StateExit() { Character->SetImmortally(ImmortalReasons::Teleport, false); }

}  // namespace game
