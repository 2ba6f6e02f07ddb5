#pragma once
#include "levels/damage/DamageInfo.h"

namespace game {

class AudioSystemUnit;

/// Hurts everything that touches its object, again at each touch.
class ObstacleCollisionDamage : public Component {
  FIELDS(ObstacleCollisionDamage, Component, _damageInfo, _damageForce, _damageSound)
 public:
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void TryDamage(SceneObject& object, const glm::vec3& point);

  DamageInfo _damageInfo;
  float _damageForce = 1;
  Ref<AudioSystemUnit> _damageSound;
};

}  // namespace game
