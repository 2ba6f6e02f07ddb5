#pragma once
#include "characters/weapons/WeaponInputInfo.h"
#include "engine/maths/Color.h"
#include "feedback/GameImpactInfo.h"
#include "levels/damage/IDamageable.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace game {

class AudioSystemUnit;

enum class WeaponAttachType : int32_t {
  SkeletonHandsMain = 0,
  Level = 1,  // stands by itself; hands never drop it
  SkeletonHandsSupport = 2,
};
ENUM(WeaponAttachType, SkeletonHandsMain, Level, SkeletonHandsSupport)

/// A weapon: held by a hand, hurting whatever it meets, dropped in the end. Kinds derive from it.
class WeaponBase : public Component {
  FIELDS(WeaponBase, Component, _attachType, _rigidbody, _root, _attachPoint, _hasDeattachBounds,
         _deAttachColliderBounds, _shouldRotateByVelocity, _rotateRoot, _minVelocity, _attackSound, _damages,
         _excludeEntityIds, _visualSwitcher, _characterPositionXOffset)
 public:
  /// What the player hears and feels when it hits somebody of these identities.
  struct DamageWeaponSetup {
    VALUE(DamageWeaponSetup, Ids, Audio, Impact, Multicall)
    std::vector<Ref<LevelEntityId>> Ids;
    Ref<AudioSystemUnit> Audio;
    ImpactFeedback Impact = ImpactFeedback::None;
    MulticallInfo Multicall;
  };

  Event<DamageInfo&> OnAnybodyDamagedEvent;
  /// None for a weapon that is only shown.
  Ref<Character> OwnerCharacter;
  float Pushing = 1;  // how strong its owner is

  glm::vec3 TargetPosition() const { return AttachPoint().Position(); }
  Transform& Root() const { return _root ? *_root : GetTransform(); }
  Transform& AttachPoint() const { return _attachPoint ? *_attachPoint : GetTransform(); }
  Body& Rigidbody() const { return *_rigidbody; }
  const std::vector<Ref<Collider>>& Colliders() const { return _colliders; }
  WeaponAttachType AttachType() const { return _attachType; }
  const std::vector<Ref<LevelEntityId>>& ExcludeEntityIds() const { return _excludeEntityIds; }
  float CharacterPositionXOffset() const { return _characterPositionXOffset; }
  bool IsAttacking() const { return _isAttacking; }

  // By the controller that holds it.
  virtual bool IsWeaponReady() const { return true; }
  virtual void Initialize();
  virtual void Dispose() { _damagedDamageables.clear(); }
  virtual void InitializeIngame();
  virtual void DisposeIngame() {}
  virtual void StartAttack() { _isAttacking = true; }
  virtual void Attack(const WeaponInputInfo& info);
  virtual void ResetAttack() {}
  virtual void ResetToCharacter() {}
  virtual void FinishAttack();
  virtual void SetColor(const Color&) {}
  virtual void SetArenaColor(const Color&) {}
  virtual void ClearTrails() {}

  void SwitchAttaching(bool isAttach);
  void SwitchColliders(bool isActive);
  void SwitchRigidbody(bool isActive);
  void IgnoreCollision(Collider& collider, bool isIgnore);
  void SetVisual(bool isVisual) { _visualSwitcher.SwitchActivity(isVisual); }

  /// Hurts what was touched, once for each owner in an attack. The caller has filled in object, point and velocity.
  bool CalculateDamage(DamageInfo& info);

  void OnPhysicsStep() override;

 protected:
  bool IsAttached() const { return _isAttached; }
  void SetIsAttacking(bool isAttacking) { _isAttacking = isAttacking; }
  void ResetRotation() { GetTransform().SetLocalRotation(_defaultRotation); }
  void RememberRotation() { _defaultRotation = GetTransform().LocalRotation(); }
  bool CanDamageDamageable(const IDamageable& damageable) const;
  WeaponInputInfo _attackInfo;

 private:
  WeaponAttachType _attachType = WeaponAttachType::SkeletonHandsMain;
  Ref<Body> _rigidbody;  // its own object's, when unset
  Ref<Transform> _root;
  Ref<Transform> _attachPoint;  // meets the hand
  bool _hasDeattachBounds = false;
  Bounds _deAttachColliderBounds;  // of the first collider, once it is dropped
  bool _shouldRotateByVelocity = false;
  Ref<Transform> _rotateRoot;
  float _minVelocity = 0.5f;
  Ref<AudioSystemUnit> _attackSound;
  std::vector<DamageWeaponSetup> _damages;
  std::vector<Ref<LevelEntityId>> _excludeEntityIds;
  ObjectsSwitcher _visualSwitcher;
  float _characterPositionXOffset = 0;

  std::vector<Ref<Collider>> _colliders;
  glm::quat _defaultRotation{1, 0, 0, 0};
  bool _isAttached = false;
  bool _isAttacking = false;
  std::vector<Ref<IDamageable>> _damagedDamageables;  // in this attack
};

}  // namespace game
