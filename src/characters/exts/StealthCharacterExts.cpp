#include "characters/exts/StealthCharacterExts.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "characters/movement/PatrolController.h"
#include "characters/sight/CustomEnemyVision.h"

namespace game {

REGISTER(VisionCharacterExt)
REGISTER(StealthBossCharacterExt)

void VisionCharacterExt::InitializeImpl() {
  _visionController->Initialize();
  _heard.Hear(Character().OnStateChanged, this, &VisionCharacterExt::StateChanged);
}
void VisionCharacterExt::DisposeImpl() { _visionController->Dispose(); }

// Whoever is knocked down has other worries than whom he has just seen.
void VisionCharacterExt::StateChanged(CharacterState state) {
  if (state >= CharacterState::Falling) _visionController->SetAlerted(false);
}

void StealthBossCharacterExt::CreateImpl() { _visionExt = Character().Exts().GetExt<VisionCharacterExt>(); }

void StealthBossCharacterExt::Win() {
  if (auto* enemy = dynamic_cast<EnemyImplementationBase*>(Character().CharacterImplementation()))
    enemy->PatrolController()->BreakPatrol();
  if (_visionExt) _visionExt->VisionController()->SetCustomEnemyVisionState(false);
  Character().CharacterAnimator()->SetTrigger("Win");
}

}  // namespace game
