#pragma once
#include "characters/movement/MovementControllerBase.h"

namespace game {

class CharacterWeaponControllerBase;
class CollisionEntity;
class EnemyImplementationBase;
class PatrolController;

/// Walks with the main part of an opponent's body; his spine turns to what he aims at.
class CharacterMovementController : public MovementControllerBase {
  FIELDS(CharacterMovementController, MovementControllerBase, _character, _shouldRotateSpineToTarget,
         _bodyRotationLerpSpeed, _weaponController, _patrolController)
 public:
  /// From where he sees and aims.
  Ref<Transform> EyePoint;

  EnemyImplementationBase& Character() const { return *_character; }
  bool IsCharacterAtTarget() const;
  /// Not before he has got up.
  bool MayMove() const override;
  /// By the ground, by something that lies on it, or by the weapon that he hangs from.
  bool IsHeldUp() const;

  void Initialize() override;
  void Stop() override;
  void ResetDefaultRotationTarget(bool shouldSetAsTarget) override;
  void SetMoveSpeed(const glm::vec3& speed, float animationSpeed) override;

  void OnLateFrame() override;

 private:
  bool StandsOnGround() const;
  bool StandsOnSomethingLoose() const;

  Ref<EnemyImplementationBase> _character;
  bool _shouldRotateSpineToTarget = false;
  float _bodyRotationLerpSpeed = 5;
  Ref<CharacterWeaponControllerBase> _weaponController;
  Ref<PatrolController> _patrolController;

  Ref<CollisionEntity> _mainEntity, _spineEntity;
  std::optional<glm::quat> _spineRotation;
};

}  // namespace game
