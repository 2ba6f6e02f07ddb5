#include "characters/bots/AttackBotStates.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/PatrolController.h"
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/utils/VectorUtills.h"

namespace game {

REGISTER(AttackBotStateSettingsBase)
REGISTER(TargetingBotStateLink)
REGISTER(TargetingBotStateSettings)
REGISTER(AttackLoopBotStateLink)
REGISTER(AttackLoopBotStateSettings)

void AttackBotStateBase::Create() {
  _isFirstAttack = true;
  _settings = &RequiredSettings<AttackBotStateSettingsBase>();
}

void AttackBotStateBase::StateEntry() {
  BotStateBase::StateEntry();
  _isAttackEnabled = false;
  Character->SetCharacterState(CharacterState::Targeting);
  Character->CharacterWeaponController()->StartAttack();
  const bool isFirst = std::exchange(_isFirstAttack, false);
  const MinMaxFloat& duration = isFirst ? _settings->StartTargetingDuration : _settings->TargetingDuration;
  _aim = Aim(duration.RandomValue() * EnemyImplementation->PauseFactor);
}

Task<> AttackBotStateBase::Aim(float seconds) {
  co_await Seconds(double(seconds));
  _isAttackEnabled = true;
}

void AttackBotStateBase::UpdateState(float) {
  // Aiming he holds his place, which he cannot in the air.
  _isHeldUp = EnemyImplementation->MovementController()->IsHeldUp();
  Character->SwitchConstraints(!_isHeldUp);
}

bool AttackBotStateBase::CanAttack() const {
  return _isHeldUp && _isAttackEnabled && Character->CharacterWeaponController()->IsWeaponReady();
}

void AttackBotStateBase::Attack(const glm::vec3& point) {
  const glm::vec3 aim =
      VectorUtills::DirectionOf(point - EnemyImplementation->MovementController()->EyePoint->Position());
  const float off = glm::radians(_settings->TargetingOffset.RandomValue());
  const glm::vec2 direction(aim.x * std::cos(off) - aim.y * std::sin(off),
                            aim.x * std::sin(off) + aim.y * std::cos(off));
  Character->CharacterWeaponController()->Attack({direction, _settings->PushMagnitude.RandomValue()});
}

void AttackBotStateBase::StateExit() {
  Character->SwitchConstraints(false);
  Character->CharacterWeaponController()->FinishAttack();
}

// ---- Whom

bool TargetingBotState::CanEntry() const {
  return EnemyImplementation->CharacterTargetingController()->IsTargetVisible();
}

void TargetingBotState::UpdateState(float deltaTime) {
  AttackBotStateBase::UpdateState(deltaTime);
  const CharacterTargetingControllerBase& sight = *EnemyImplementation->CharacterTargetingController();
  if (!sight.IsTargetVisible()) return SetCanExit(true);
  if (CanAttack() && sight.CurrentTarget()) Attack(sight.CurrentTarget()->CenterPoint()->Position());
}

void AttackLoopBotState::UpdateState(float deltaTime) {
  AttackBotStateBase::UpdateState(deltaTime);
  const auto& points = EnemyImplementation->PatrolController()->Positions();
  if (CanAttack() && !points.empty()) Attack(points.front());
}

}  // namespace game
