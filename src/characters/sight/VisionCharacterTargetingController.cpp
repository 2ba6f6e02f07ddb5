#include "characters/sight/VisionCharacterTargetingController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "engine/physics/Physics.h"
#include "levels/fights/LevelBase.h"
#include "levels/model/LevelEntityId.h"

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
  if (IsAwake() && !target->IsImmortally() && CanSeeTarget())
    LookAtTarget();
  else
    LoseSight();
}

bool VisionCharacterTargetingController::CanSeeTarget() const {
  const Transform& root = _rootTransform ? *_rootTransform : GetTransform();
  for (int i = 0; i < _fan.Count(); ++i) {
    const auto hit = Physics::Ray(root.Position(), root.DirectionToWorld(_fan.Direction(i)),
                                  _visionDistance * _raycastDistanceCoef, _allLayers);
    if (!hit || !_targetLayers.Has(hit->collider->Owner().Layer())) continue;
    const auto* part = hit->collider->Owner().Get<CollisionEntity>();
    if (part && part->OwnerCharacter() && part->OwnerCharacter()->Id() == CurrentTarget()->Id()) return true;
  }
  return false;
}

}  // namespace game
