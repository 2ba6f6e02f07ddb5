#pragma once
#include "characters/sight/CharacterTargetingController.h"
#include "characters/weapons/FirearmsWeapon.h"
#include "core/utils/VectorUtills.h"

namespace game {

/// A firearm that turns by itself to what its owner sees, instead of his body.
class TurretWeapon : public FirearmsWeapon {
  FIELDS(TurretWeapon, FirearmsWeapon, _targetingType, _availableAngles, _rotationAxis)
 public:
  void InitializeIngame() override;

 private:
  CharacterTargetingType _targetingType = CharacterTargetingType::Forward;
  std::vector<CharacterRotationVisionInfo> _availableAngles;
  VectorAxis _rotationAxis = VectorAxis::All;
};

}  // namespace game
