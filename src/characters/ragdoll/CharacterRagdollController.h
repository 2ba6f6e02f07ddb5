#pragma once
#include "characters/ragdoll/CollisionEntity.h"
#include "core/events/Listeners.h"

namespace game {

/// A push that a body is given several frames long.
struct CharacterPushInfo {
  VALUE(CharacterPushInfo, Force, Iterations, DamagedRigidbody)
  glm::vec3 Force{0};
  int32_t Iterations = 1;
  Ref<Body> DamagedRigidbody;
};

/// The parts of a figure's body as one. The main part stands and walks; when it does not, the others fall and fly, and
/// it follows the hips.
class CharacterRagdollController : public Component {
  FIELDS(CharacterRagdollController, Component, _mainEntity, _hipsEntitiy, _spineEntity, _pushInfo, _carried, _lift,
         _tumble, _idleForce, _startJoints, _excludeColliders)
 public:
  CollisionEntity& MainEntity() const { return *_mainEntity; }
  CollisionEntity& HipsEntitiy() const { return *_hipsEntitiy; }
  CollisionEntity* SpineEntity() const { return _spineEntity; }
  /// All but the main part.
  const std::vector<Ref<CollisionEntity>>& RagdollEntities() const { return _ragdollEntities; }
  bool IsRagdoll() const { return _isRagdoll; }

  void Initialize(Character& character);
  void Dispose();
  void ApplyNewCharacterState(CharacterState state);
  void StopAll();
  void SwitchCollision(bool isActive);
  /// With the whole body; the main part follows.
  void SetHipsPosition(const glm::vec3& position);
  void RefreshMainEntityPosition();
  /// Turns the body about a point of its own until nothing of the level stands between that and the limbs.
  void TurnUntilFree(const glm::vec3& point);
  void IgnoreCollision(Collider& collider, bool isIgnore = true);

  void AddForce(Body& rigidbody, const glm::vec3& force);
  void AddForce(const glm::vec3& force) { AddForce(_hipsEntitiy->Rigidbody(), force); }
  void Push(const CharacterPushInfo& info);

  void OnPhysicsStep() override;

 private:
  void OnPartDamaged(DamageInfo& info);
  void OnPartTriggered(Collider& collider);
  void OnKilled(Character& character);
  void GetUp();
  Task<> PushRoutine();

  Ref<CollisionEntity> _mainEntity;  // its own object's, when unset
  Ref<CollisionEntity> _hipsEntitiy;
  Ref<CollisionEntity> _spineEntity;
  CharacterPushInfo _pushInfo;
  float _carried = 0.3f;    // speed that a push of 1 gives the whole body, lest only one limb flies
  float _lift = 0.3f;       // share of a push that goes upwards besides, off the ground that would hold him
  float _tumble = 25;       // degrees a second that a push of 1 turns him
  glm::vec3 _idleForce{0};  // an impulse in every step
  std::vector<Ref<Joint>> _startJoints;  // at which the body falls apart in death
  std::vector<Ref<Collider>> _excludeColliders;

  Ref<Character> _character;
  std::vector<Ref<CollisionEntity>> _ragdollEntities;
  CharacterPushInfo _currentPushInfo;
  bool _isRagdoll = false;
  Listeners _heard;
};

}  // namespace game
