#include "characters/movement/CharacterMovementController.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/PatrolController.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "engine/physics/Physics.h"

namespace game {

REGISTER(CharacterMovementController)

void CharacterMovementController::Initialize() {
  game::Character& character = Character().Character();
  EyePoint = character.CenterPoint();
  _mainEntity = &character.CharacterRagdollController()->MainEntity();
  _spineEntity = character.CharacterRagdollController()->SpineEntity();
  _spineRotation.reset();
  MoveTarget = _mainEntity->GetTransform().Position();
  MovementControllerBase::Initialize();
  const WeaponBase* weapon = _weaponController ? _weaponController->MainWeapon() : nullptr;
  if (!weapon || weapon->CharacterPositionXOffset() == 0) return;
  VectorUtills::SetXPosition(*ControlPoint, weapon->CharacterPositionXOffset());
  if (_patrolController) _patrolController->AddXOffsetToPatrolPoint(weapon->CharacterPositionXOffset());
}

bool CharacterMovementController::IsCharacterAtTarget() const {
  return glm::distance(ControlPoint->Position(), MoveTarget) <= MinTargetDistance;
}

bool CharacterMovementController::MayMove() const {
  return !Character().Character().CharacterAnimator()->IsGettingUp();
}

bool CharacterMovementController::IsHeldUp() const {
  if (_mainEntity->Rigidbody().IsKinematic()) return true;  // he hangs from his weapon
  return StandsOnGround() || StandsOnSomethingLoose();
}

bool CharacterMovementController::StandsOnGround() const {
  constexpr float kShin = 0.3f, kBelow = 0.15f, kFoot = 0.25f;  // he may stand half beside a ledge
  constexpr float kSteep = 0.94f;                               // whether a slope holds him is up to its friction
  const glm::vec3 shin = _mainEntity->GetTransform().Position() + glm::vec3(0, kShin, 0);
  const LayerMask solid{Layers::Touching(_mainEntity->Owner().Layer())};
  return std::ranges::any_of(std::array{0.f, -kFoot, kFoot}, [&](float side) {
    const auto ground = Physics::Ray(shin + glm::vec3(side, 0, 0), {0, -1, 0}, kShin + kBelow, solid);
    return ground && ground->normal.y > kSteep;
  });
}

// The weapon of somebody beaten carries him even when it lies beside the plane of the fight, where no ray meets it.
bool CharacterMovementController::StandsOnSomethingLoose() const {
  constexpr float kHeight = 0.25f, kRadius = 0.3f;  // his round lower end, a little lower: walls are out of its reach
  constexpr float kFlies = 1;                       // what falls or flies with him carries nobody
  if (std::abs(_mainEntity->Rigidbody().Velocity().y) > kFlies) return false;
  const glm::vec3 end = _mainEntity->GetTransform().Position() + glm::vec3(0, kHeight, 0);
  const LayerMask solid{Layers::Touching(_mainEntity->Owner().Layer())};
  return std::ranges::any_of(Physics::OverlapSphere(end, kRadius, solid), [&](const Collider* other) {
    return other->GetBody() && other->GetBody() != &_mainEntity->Rigidbody() && !other->IsTrigger() &&
           !other->Ignores(*_mainEntity->Colliders().front());
  });
}

void CharacterMovementController::ResetDefaultRotationTarget(bool shouldSetAsTarget) {
  const Transform& main = _mainEntity->GetTransform();
  DefaultRotationTarget = main.Position() + main.Forward();
  if (shouldSetAsTarget) RotateToDefault();
}

void CharacterMovementController::SetMoveSpeed(const glm::vec3& speed, float animationSpeed) {
  Body& body = _mainEntity->Rigidbody();
  if (!body.IsKinematic() && IsHeldUp()) body.SetVelocity({speed.x, body.Velocity().y, speed.z});
  Character().Character().CharacterAnimator()->SetSpeed(animationSpeed < 0 ? glm::length(speed) : animationSpeed);
}

void CharacterMovementController::Stop() {
  MovementControllerBase::Stop();
  _mainEntity->Rigidbody().SetAngularVelocity(glm::vec3(0));
  SetIsManualControlRotate(false);
}

void CharacterMovementController::OnLateFrame() {
  if (!_mainEntity) return;
  const bool isAiming = _shouldRotateSpineToTarget && _spineEntity && _spineEntity->Rigidbody().IsKinematic() &&
                        Character().Character().CharacterState() == CharacterState::Targeting && MayMove();
  if (!isAiming) {
    _spineRotation.reset();
  } else {
    Transform& spine = _spineEntity->GetTransform();
    const glm::vec3 look = RotationTarget - spine.Position();
    if (!_spineRotation) _spineRotation = spine.Rotation();
    if (glm::length(look) > 1e-3f)
      _spineRotation =
          glm::slerp(*_spineRotation, LookRotation(look), std::clamp(_bodyRotationLerpSpeed * Time::Delta(), 0.f, 1.f));
    spine.SetRotation(*_spineRotation);
  }
  if (MovementType() == game::MovementType::None) ControlPoint->SetLocalPosition(glm::vec3(0));
}

}  // namespace game
