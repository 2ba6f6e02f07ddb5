#pragma once
#include "engine/loop/Task.h"
#include "engine/physics/Collision.h"
#include "feedback/GameImpactInfo.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace game {

class CommonCollisionEntity;
class EffectSpawner;

/// Goes to pieces that it carries with it from the start.
class OneEntityBreakableObject : public Component {
  FIELDS(OneEntityBreakableObject, Component, _breakImpact, _explosiveForce, _durability, _waitForDestroy,
         _canCollisionBreak, _fragments, _aliveSwitcher, _mainCollisionEntity, _breakEffect, CanBreak,
         FragmentsSpawnRoot)
 public:
  Event<> OnBeforeBreak, OnBreak;
  bool CanBreak = true;
  Ref<Transform> FragmentsSpawnRoot;  // where the pieces go; they stay with the object, when unset

  void TriggerBreak();
  /// Only some pieces come off.
  void BreakRandomFragment(int count);
  /// Whole, or in pieces that hold still until they are pushed.
  void SwitchActivity(bool isActive);
  void AddForce(float force);
  void AddForce(Body& fragment, float force);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Collided(const Collision& collision);
  void Entered(Collider& other);
  Task<> Break();

  GameImpactInfo _breakImpact;
  float _explosiveForce = 350;  // in one step of the physics
  float _durability = 5;        // the speed that it bears
  float _waitForDestroy = 5;    // seconds
  bool _canCollisionBreak = true;
  std::vector<Ref<Body>> _fragments;
  ObjectsSwitcher _aliveSwitcher;
  Ref<CommonCollisionEntity> _mainCollisionEntity;
  Ref<EffectSpawner> _breakEffect;
  std::vector<Ref<Body>> _looseFragments;  // that came off before it broke
  bool _isBroken = false;
};

}  // namespace game
