#include "levels/damage/DamageInfo.h"

#include "levels/damage/IDamageable.h"

namespace game {

float DamageInfo::AimFrom(const glm::vec3& from, IDamageable& damageable) {
  Damageable = &damageable;
  DamagedRigidbody = damageable.DamagedRigidbody(from);
  const glm::vec3 way = DamagedRigidbody ? DamagedRigidbody->GetTransform().Position() - from : glm::vec3(0);
  const float distance = glm::length(way);
  Direction = distance > 1e-5f ? way / distance : glm::vec3(0);
  return distance;
}

}  // namespace game
