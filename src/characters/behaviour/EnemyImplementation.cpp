#include "characters/behaviour/EnemyImplementation.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/bots/SpecificEnemy.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "core/time/TimeManager.h"

namespace game {

REGISTER(SpecificEnemy)
REGISTER(BossEnemy)
REGISTER(DummySpecificEnemy)
REGISTER(EnemyImplementation)

void EnemyImplementation::Initialize() {
  EnemyImplementationBase::Initialize();
  CharacterTargetingController()->Initialize();
  if (!_specificEnemy) return;
  _specificEnemy->EnemyImplementation = this;
  _specificEnemy->Initialize();
}

void EnemyImplementation::Dispose() {
  EnemyImplementationBase::Dispose();
  if (_specificEnemy) _specificEnemy->Dispose();
}

void EnemyImplementation::Refresh() {
  Character().CharacterAnimator()->Animator()->SetSpeed(_animatorSpeedCurve(TimeManager::CurrentValue()));
}

void EnemyImplementation::OnKilled() {
  Character().CharacterRagdollController()->AddForce(Character().HealthComponent()->LastForce());
}

}  // namespace game
