#include "levels/damage/DamageInfo.h"

#include "core/utils/VectorUtills.h"
#include "levels/damage/IDamageable.h"

namespace game {

float DamageInfo::AimFrom(const glm::vec3& from, IDamageable& damageable) {
  Damageable = &damageable;
  DamagedRigidbody = damageable.DamagedRigidbody(from);
  const glm::vec3 way = DamagedRigidbody ? DamagedRigidbody->GetTransform().Position() - from : glm::vec3(0);
  Direction = VectorUtills::DirectionOf(way);
  return glm::length(way);
}

}  // namespace game
