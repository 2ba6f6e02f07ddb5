#include "characters/sight/CharacterTargetingController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/CharacterMovementController.h"
#include "engine/physics/Physics.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(CharacterTargetingController)

void CharacterTargetingController::Initialize() {
  CharacterTargetingControllerBase::Initialize();
  TargetingType = _targetingType;
  CurrentAvailableAngles = _defaultVisionAngles;
  Follow(OwnerCharacter().Level()->Player());
  SetEnabled(true);
}

void CharacterTargetingController::Dispose() {
  SetEnabled(false);
  Follow(nullptr);
}

void CharacterTargetingController::OnFrame() {
  const game::Character* target = CurrentTarget();
  if (!target || !target->HealthComponent()->IsAlive()) return;
  if (CanSee(*target))
    LookAtTarget();
  else
    LoseSight();
}

bool CharacterTargetingController::CanSee(const game::Character& target) const {
  const Transform& eye = *OwnerImplementation().MovementController()->EyePoint;
  const glm::vec3 way = target.CenterPoint()->Position() - eye.Position();
  const float distance = glm::length(way);
  if (distance > _visionDistance) return false;
  if (distance < 1e-3f) return true;

  glm::vec3 axis = eye.Forward();
  float side = 1;
  if (TargetingType == CharacterTargetingType::VectorRight) {
    side = axis.x > 0 ? 1.f : axis.x < 0 ? -1.f : 0.f;
    axis = {side, 0, 0};
  }
  const float angle = glm::degrees(std::atan2(axis.x * way.y - axis.y * way.x, axis.x * way.x + axis.y * way.y)) * side;
  const bool isInside = std::any_of(CurrentAvailableAngles.begin(), CurrentAvailableAngles.end(),
                                    [angle](const auto& one) { return one.Range.IsInside(angle); });
  return isInside && !Physics::Ray(eye.Position(), way / distance, distance, _breakTargetingLayer);
}

}  // namespace game
