#include "characters/sight/VisionCharacterTargetingController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(VisionCharacterTargetingController)

void VisionCharacterTargetingController::Initialize() {
  CharacterTargetingControllerBase::Initialize();
  _fan = VisionFan(FovAngle(), _precision);
  _timer = 0;
  Follow(OwnerCharacter().Level()->Player());
  SetEnabled(true);
}

void VisionCharacterTargetingController::Dispose() {
  SetEnabled(false);
  Follow(nullptr);
}

void VisionCharacterTargetingController::OnFrame() {
  const game::Character* target = CurrentTarget();
  if (!target || !target->HealthComponent()->IsAlive()) return;
  _timer += Time::Delta();
  if (_timer <= _refreshRate) return LoseSight();
  _timer = 0;
  if (IsAwake() && !target->IsImmortally() &&
      _fan.Sees(*target, _rootTransform ? *_rootTransform : GetTransform(), _visionDistance * _raycastDistanceCoef,
                _targetLayers, _allLayers))
    LookAtTarget();
  else
    LoseSight();
}

}  // namespace game
