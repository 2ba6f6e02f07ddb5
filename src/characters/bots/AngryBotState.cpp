#include "characters/bots/AngryBotState.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/looks/CharacterVisibilityController.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "engine/maths/Random.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(AngryBotStateLink)
REGISTER(AngryBotStateSettings)

void AngryBotState::StateEntry() {
  BotStateBase::StateEntry();
  Character->SetImmortally(ImmortalReasons::Rage, true);
  Character->CharacterVisibilityController()->PlayShine();
  CollisionEntity& main = Character->CharacterRagdollController()->MainEntity();
  main.GetTransform().SetForward({0, 0, 1});
  main.Rigidbody().SetKinematic(true);
  Character->SwitchBlockWeaponCollider(true);
  EnemyImplementation->MovementController()->ResetDefaultRotationTarget(true);

  const auto* settings = dynamic_cast<AngryBotStateSettings*>(Settings.Get());
  _rage = Rage(settings ? settings->Duration : 0);  // else nothing could hurt him for good
  if (!settings) return;
  _headEffect = Character->CharacterVisibilityController()->PlayHeadEffect(settings->HeadEffect);
  if (!settings->AngryClips.empty())
    Character->CharacterAnimator()->SetClip(AngryAnimationName, Random::Element(settings->AngryClips));
  Character->CharacterAnimator()->SetTrigger("Angry");
}

Task<> AngryBotState::Rage(float seconds) {
  co_await Seconds(double(seconds));
  Character->CharacterRagdollController()->MainEntity().Rigidbody().SetKinematic(false);
  SetCanExit(true);
}

void AngryBotState::StateExit() {
  Character->CharacterVisibilityController()->SwitchShine(false);
  Character->SetImmortally(ImmortalReasons::Rage, false);
  Character->SwitchBlockWeaponCollider(false);
}

void AngryBotState::Dispose() {
  if (_headEffect) _headEffect->DestroyEffectImmediate(true);
  _rage.Stop();
}

}  // namespace game
