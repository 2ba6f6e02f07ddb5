#include "characters/sight/VisionFan.h"

#include "characters/Character.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "engine/physics/Physics.h"

namespace game {

bool VisionFan::Sees(const Character& target, const Transform& eye, float distance, LayerMask targetLayers,
                     LayerMask allLayers) const {
  for (int i = 0; i < Count(); ++i) {
    const auto hit = Physics::Ray(eye.Position(), eye.DirectionToWorld(Direction(i)), distance, allLayers);
    if (!hit || !targetLayers.Has(hit->collider->Owner().Layer())) continue;
    const auto* part = hit->collider->Owner().Get<CollisionEntity>();
    const Character* seen = part ? part->OwnerCharacter() : nullptr;
    if (seen && seen->Id() == target.Id() && !seen->CharacterRagdollController()->MainEntity().IsLimb(*part))
      return true;
  }
  return false;
}

}  // namespace game
