#include "characters/sight/CharacterTargetingControllerBase.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/CharacterMovementController.h"

namespace game {

REGISTER(CharacterTargetingControllerBase)

Character& CharacterTargetingControllerBase::OwnerCharacter() const { return _character->Character(); }

bool CharacterTargetingControllerBase::IsAwake() const {
  return OwnerCharacter().CharacterState() < CharacterState::Falling;
}

void CharacterTargetingControllerBase::SetIsTargetVisible(bool isVisible) {
  if (_isTargetVisible == isVisible || _isStop) return;
  _isTargetVisible = isVisible;
  OnSwitchTargeting(OwnerCharacter(), isVisible);
}

void CharacterTargetingControllerBase::Follow(game::Character* target) {
  _followed.End();
  _currentTarget = target;
  if (target)
    _followed.Hear(target->HealthComponent()->OnKilled, this, &CharacterTargetingControllerBase::TargetKilled);
}

void CharacterTargetingControllerBase::TargetKilled() {
  SetEnabled(false);
  SetIsTargetVisible(false);
}

void CharacterTargetingControllerBase::LookAtTarget() {
  if (OwnerCharacter().CharacterState() == CharacterState::Targeting)
    _character->MovementController()->RotationTarget = _currentTarget->CenterPoint()->Position();
  SetIsTargetVisible(true);
}

void CharacterTargetingControllerBase::LoseSight() {
  _character->MovementController()->RotateToDefault();
  SetIsTargetVisible(false);
}

}  // namespace game
