#include "characters/weapons/TurretWeapon.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementation.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/MovementImplementationBase.h"

namespace game {

REGISTER(TurretWeapon)

void TurretWeapon::InitializeIngame() {
  FirearmsWeapon::InitializeIngame();
  const auto* owner = dynamic_cast<EnemyImplementation*>(OwnerCharacter->CharacterImplementation());
  auto* targeting =
      owner ? dynamic_cast<CharacterTargetingController*>(owner->CharacterTargetingController()) : nullptr;
  if (!targeting) return;
  CharacterMovementController& movement = *owner->MovementController();
  movement.ControlPoint = FireRotateRoot();
  movement.EyePoint = FireRotateRoot();
  // What lies just ahead of his feet lies below the barrel, which would point into its own foot.
  constexpr float kFar = 100;
  movement.DefaultRotationTarget = FireRotateRoot()->Position() + FireRotateRoot()->Forward() * kFar;
  movement.RotateToDefault();
  targeting->CurrentAvailableAngles = _availableAngles;
  targeting->TargetingType = _targetingType;
  movement.Implementation()->CurrentRotationAxis = _rotationAxis;
}

}  // namespace game
