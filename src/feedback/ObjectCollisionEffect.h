#pragma once
#include "audio/AudioSystemUnit.h"
#include "engine/assets/Layers.h"
#include "engine/physics/Collision.h"
#include "feedback/EffectSpawnInfo.h"

namespace game {

/// What is seen and heard when something hits one of these layers.
struct CollisionEffectInfo {
  VALUE(CollisionEffectInfo, Effect, LayerMask, CollideSound)
  EffectSpawnInfo Effect;
  engine::LayerMask LayerMask;
  Ref<AudioSystemUnit> CollideSound;
};

class CollisionEffectSettings : public Asset {
  FIELDS(CollisionEffectSettings, Asset, CollisionEffects, StepSound)
 public:
  std::vector<CollisionEffectInfo> CollisionEffects;  // the first that fits counts
  Ref<AudioSystemUnit> StepSound;                     // of whoever walks on it
};

/// On a thing that is hit: it answers in its own way, by the layer of who hits it.
class CollisionSurface : public Component {
  FIELDS(CollisionSurface, Component, _effectSettings)
 public:
  CollisionEffectSettings* EffectSettings() const { return _effectSettings; }
  void SetEffectSettings(CollisionEffectSettings* settings) { _effectSettings = settings; }

 private:
  Ref<CollisionEffectSettings> _effectSettings;
};

/// Lets an object's hits be seen and heard, but not while the level settles. Surfaces have a say of their own.
class ObjectCollisionEffect : public Component {
  FIELDS(ObjectCollisionEffect, Component, _rigidbody, _effectSettings, _minVelocityForSpawnEffect,
         _timeFromAwakeToPlayCollisionEffects)
 public:
  void OnCreated() override { _awakeTime = Time::Real(); }
  void OnCollisionEnter(const Collision& collision) override;

 private:
  Ref<Body> _rigidbody;  // its own one when none is named
  Ref<CollisionEffectSettings> _effectSettings;
  float _minVelocityForSpawnEffect = -1;
  float _timeFromAwakeToPlayCollisionEffects = 2;  // real seconds
  double _awakeTime = 0;
  double _lastTime = -1;
};

}  // namespace game
