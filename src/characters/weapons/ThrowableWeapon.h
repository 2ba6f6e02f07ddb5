#pragma once
#include "characters/CharacterState.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "characters/weapons/WeaponBase.h"
#include "core/events/Listeners.h"
#include "engine/assets/Layers.h"
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {
class TrailRenderer;
}

namespace game {

class EffectSpawner;

/// Is thrown, and stays where it falls. The next attack takes its owner to it: he hangs from it while he aims.
class ThrowableWeapon : public WeaponBase {
  FIELDS(ThrowableWeapon, WeaponBase, _bounceLayer, _damageLayers, _damageInfo, _minVelocityForDamage, _correctDuration,
         _shouldRotateToForward, _spin, _rotationSpeedCurve, _timeToTurnOffDamage, _shouldDisableCollidersWhenAttached,
         _collisionWithWeaponEffect, _collisionWithWeaponImpact, _groundUpOffset, _pushOffsetMultiplierNearCollisions,
         _pushColliderSizeMultiplier, _slicer, _trailRenderer, _trailRenderersArena, _attachInfo, _handsOffset,
         _maxHandsCount)
 public:
  bool IsThrowableAttached() const { return _isThrowableAttached; }
  bool CanDamage() const { return _canDamage; }

  void Initialize() override;
  void Dispose() override;
  void InitializeIngame() override;
  void DisposeIngame() override;
  void StartAttack() override;
  void Attack(const WeaponInputInfo& info) override;
  void ResetToCharacter() override;
  void SetColor(const Color& color) override;
  void SetArenaColor(const Color& color) override;
  void ClearTrails() override;

  void OnPhysicsStep() override;
  void OnLateFrame() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

 private:
  /// He stands with it in his hand; else he hangs from it.
  bool IsCarried() const;
  void SwitchThrowableAttach(bool isAttached);
  void Attach();
  glm::vec3 PlaceWithRoom() const;
  void Detach();
  void LetGo();
  void Arrived();
  void Hold();
  void PlaceHands();
  void UnlockHands();
  void ResetPosition();
  void LeaveNearSurface(const glm::vec3& direction);
  void TryDamage(const Collision& collision);
  void SetActivityTrails(bool isActive);
  void OwnerStateChanged(CharacterState state);
  void TurnOffDamage();
  Task<> TurnOffDamageLater();

  LayerMask _bounceLayer{0};
  LayerMask _damageLayers{0};
  DamageInfo _damageInfo;
  float _minVelocityForDamage = 4;
  float _correctDuration = 0.1f;
  bool _shouldRotateToForward = true;
  float _spin = 900;               // degrees a second, as long as it hurts
  Curve _rotationSpeedCurve;       // of that, by the speed of the flight
  float _timeToTurnOffDamage = 2;  // after a throw; then it comes to rest. 0: never
  bool _shouldDisableCollidersWhenAttached = true;
  Ref<EffectSpawner> _collisionWithWeaponEffect;
  GameImpactInfo _collisionWithWeaponImpact;
  float _groundUpOffset = 1.75f;  // he needs room below it
  float _pushOffsetMultiplierNearCollisions = 1.2f;
  float _pushColliderSizeMultiplier = 0.5f;
  Ref<MeshKnife> _slicer;
  Ref<TrailRenderer> _trailRenderer;
  std::vector<Ref<TrailRenderer>> _trailRenderersArena;
  CollisionEntityAttachInfo _attachInfo;
  float _handsOffset = 0;
  int32_t _maxHandsCount = 0;  // 0: all

  std::vector<Ref<CollisionEntity>> _attachedHands;
  Tween _correctTweener;
  float _zPositionOffset = 0;
  float _startZPosition = 0;
  Ref<FixedJoint> _currentJoint;
  bool _isThrowableAttached = false;
  bool _isInHand = false;  // until the first attack
  bool _canDamage = false;
  Task<> _damageActiveRoutine;
  Listeners _heard;
};

}  // namespace game
