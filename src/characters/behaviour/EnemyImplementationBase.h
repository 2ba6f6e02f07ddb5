#pragma once
#include "characters/behaviour/CharacterImplementation.h"

namespace game {

class BotStateTransitionController;
class CharacterMovementController;
class CharacterTargetingControllerBase;
class PatrolController;

/// Led by the graph of his states.
class EnemyImplementationBase : public CharacterImplementation {
  FIELDS(EnemyImplementationBase, CharacterImplementation, _transitionController, _characterTargetingController,
         _movementController, _patrolController)
 public:
  /// Of all times in which he rests, falls or aims: what makes him easy or hard.
  float PauseFactor = 1;

  CharacterMovementController* MovementController() const { return _movementController; }
  CharacterTargetingControllerBase* CharacterTargetingController() const { return _characterTargetingController; }
  game::PatrolController* PatrolController() const { return _patrolController; }

  void Initialize() override;
  void Dispose() override;
  void Damaged() override;
  void FinishDamaged() override;
  void BlockAll() override;

 protected:
  /// Else a derived class sets him going.
  virtual bool StartsWithLevel() const { return true; }
  BotStateTransitionController& TransitionController() const { return *_transitionController; }

 private:
  Ref<BotStateTransitionController> _transitionController;
  Ref<CharacterTargetingControllerBase> _characterTargetingController;
  Ref<CharacterMovementController> _movementController;
  Ref<game::PatrolController> _patrolController;
};

}  // namespace game
