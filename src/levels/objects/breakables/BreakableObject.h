#pragma once
#include "core/events/MulticallLocker.h"
#include "engine/assets/Layers.h"
#include "engine/loop/Task.h"
#include "engine/physics/Collision.h"
#include "standins/HapticPlugin.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class AudioSystemUnit;

/// Goes to pieces: its child "object" makes way for a copy of a template, whose child "fragments" has one child for
/// each piece. A hard hit does it, or somebody's word.
class BreakableObject : public Component {
  FIELDS(BreakableObject, Component, fragments, _shouldSwitchFragmentsActivity, waitForRemoveCollider,
         waitForRemoveRigid, waitForDestroy, shouldDestroyMainObject, explosiveForce, durability, breakParticles,
         adaptiveScale, breakMulticallInfo, breakSound, breakImpact, ignoredCollisionLayers, ignoreCollisionStartDelay,
         ignoreCollisionStartFrames, CanBreak)
 public:
  /// Pieces that are as large as the whole overlap.
  static constexpr float AdaptiveScaleCorrectionFactor = 0.95f;

  Event<> OnBeforeBreak, OnBreak;
  bool CanBreak = true;

  /// What is whole; none before and after the break.
  Transform* DestroyObject() const { return _destroyObject; }
  const std::vector<Ref<Body>>& FragmentsRigidbodies() const { return _fragmentsRigidbodies; }

  void TriggerBreak();
  /// The pieces fly off this way, each by up to so many percent more or less.
  void TriggerBreak(const glm::vec3& direction, float force, float percentRandom);
  /// Pushes and turns the pieces from this one on, each its own way.
  void AddForce(float force, int startIndex = 0);
  void AddForce(Body& fragment, float force);
  void SwitchRigidbodyKinematic(bool isKinematic, int startIndex = 0);
  void SwitchRigidbodyKinematic(Body& fragment, bool isKinematic) { fragment.SetKinematic(isKinematic); }

  void OnCreated() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Task<> WaitForCollisions();
  Task<> Break();
  void MakeFragments();
  void FitScale();
  Task<> RemoveColliders();
  Task<> RemoveRigid();

  Ref<SceneObject> fragments;
  bool _shouldSwitchFragmentsActivity = false;  // a piece is there when the whole one's child of its name is
  float waitForRemoveCollider = 1;              // seconds; from then on the pieces sink through the floor
  float waitForRemoveRigid = 10;
  float waitForDestroy = 2;
  bool shouldDestroyMainObject = true;
  float explosiveForce = 350;  // in one step of the physics
  float durability = 5;        // the speed that it bears
  Ref<ParticleSystem> breakParticles;
  bool adaptiveScale = false;
  MulticallInfo breakMulticallInfo;
  Ref<AudioSystemUnit> breakSound;
  ImpactFeedback breakImpact = ImpactFeedback::None;
  LayerMask ignoredCollisionLayers{0};
  float ignoreCollisionStartDelay = -1;
  int32_t ignoreCollisionStartFrames = -1;

  bool _isTriggered = false;
  bool _canCollision = false;
  Ref<Transform> _destroyObject;
  Ref<SceneObject> _fragmented;
  Ref<Collider> _breakableCollider;
  std::vector<Ref<Body>> _fragmentsRigidbodies;
};

}  // namespace game
