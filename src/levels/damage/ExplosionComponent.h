#pragma once
#include "core/utils/MinMax.h"
#include "engine/assets/Layers.h"
#include "levels/camera/CameraInfo.h"
#include "levels/damage/DamageInfo.h"

namespace game {

class AudioSystemUnit;
class EffectSpawner;
class LevelEntityId;

/// Hurts and pushes all around it, once.
class ExplosionComponent : public Component {
  FIELDS(ExplosionComponent, Component, _radius, _damageForce, _info, _damageLayerMask, _explosionEffect,
         _explosionSound, _shouldUseShake, _shakeInfo)
 public:
  /// Who is spared.
  std::vector<Ref<LevelEntityId>> ExcludeIds;

  float Radius() const { return _radius; }
  /// Whom it hurts was hurt by `causedBy`.
  void Explode(const Ref<Character>& causedBy = {});

 private:
  void Hurt(Collider& collider, const glm::vec3& center);

  float _radius = 2;
  MinMaxFloat _damageForce{20, 10};  // in the centre, and at the radius
  DamageInfo _info;
  LayerMask _damageLayerMask{0};
  Ref<EffectSpawner> _explosionEffect;
  Ref<AudioSystemUnit> _explosionSound;
  bool _shouldUseShake = true;
  CameraShakeInfo _shakeInfo;
};

}  // namespace game
