#include "characters/weapons/ThrowableWeapon.h"

#include <numbers>

#include "characters/Character.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/MeshKnife.h"
#include "engine/physics/Physics.h"
#include "engine/render/TrailRenderer.h"
#include "feedback/EffectSpawner.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"

namespace game {

REGISTER(ThrowableWeapon)

// ---- Life

void ThrowableWeapon::Initialize() {
  WeaponBase::Initialize();
  SwitchRigidbody(false);
  SetActivityTrails(false);
}

void ThrowableWeapon::InitializeIngame() {
  WeaponBase::InitializeIngame();
  _startZPosition = GetTransform().Position().z;
  _zPositionOffset = _startZPosition - AttachPoint().Position().z;
  _heard.Hear(OwnerCharacter->OnStateChanged, this, &ThrowableWeapon::OwnerStateChanged);
  if (OwnerCharacter->CharacterState() == CharacterState::Idle) {
    _isThrowableAttached = true;  // exchanged where he stands: he does not go to it
    Hold();
  } else {
    SwitchThrowableAttach(true);
  }
  _isInHand = true;
}

void ThrowableWeapon::DisposeIngame() {
  _heard.End();
  _correctTweener.Kill();
}

void ThrowableWeapon::Dispose() {
  WeaponBase::Dispose();
  if (IsCarried()) _isThrowableAttached = false;  // he stays on his feet without it
  if (OwnerCharacter) LetGo();
  _correctTweener.Kill();
  TurnOffDamage();
}

// ---- Who holds whom

void ThrowableWeapon::StartAttack() {
  SetIsAttacking(true);
  if (std::exchange(_isInHand, false)) _isThrowableAttached = false;  // he stood with it, and hangs from it now
  SwitchThrowableAttach(true);
}

void ThrowableWeapon::SwitchThrowableAttach(bool isAttached) {
  if (std::exchange(_isThrowableAttached, isAttached) == isAttached) return;
  if (isAttached)
    Attach();
  else
    Detach();
  OwnerCharacter->SetCharacterState(isAttached ? CharacterState::Targeting : CharacterState::Falling);
}

void ThrowableWeapon::Attach() {
  TurnOffDamage();
  _correctTweener.Kill();
  if (_currentJoint) DestroyNow(*_currentJoint);
  SwitchAttaching(true);
  GetTransform().SetPosition(PlaceWithRoom());
  OwnerCharacter->TeleportCharacter(AttachPoint().Position(), {this, &ThrowableWeapon::Arrived});
}

// Where he can hang from it: inside the level, on the side of a ledge on which it lies, and above the ground.
glm::vec3 ThrowableWeapon::PlaceWithRoom() const {
  constexpr float kFromWall = 0.25f, kFromLedge = 0.15f;
  glm::vec3 place(glm::vec2(GetTransform().Position()), _startZPosition);
  const LevelBase* level = OwnerCharacter->Level();
  if (const LevelMap* map = level ? level->Owner().GetInTree<LevelMap>() : nullptr) {
    const glm::vec3 edge(kFromWall, kFromWall, 0);
    place = glm::vec3(glm::vec2(glm::clamp(place, map->Room().min + edge, map->Room().max - edge)), place.z);
  }
  // Its grip may have got into a thin ledge; its head has not.
  const glm::vec3 head = Colliders().empty() ? place : Colliders().front()->WorldBounds().Center();
  const glm::vec3 way(glm::vec2(place - head), 0);
  const float length = glm::length(way);
  if (length > 0.01f)
    if (const auto ledge = Physics::Ray(head, way / length, length + kFromLedge, LayerNames::AllGround()))
      place = glm::vec3(glm::vec2(ledge->point + ledge->normal * kFromLedge), place.z);
  if (const auto ground = Physics::Ray(place, {0, -1, 0}, _groundUpOffset, LayerNames::AllGround()))
    place.y = ground->point.y + _groundUpOffset;
  return place;
}

void ThrowableWeapon::Arrived() {
  if (!_isThrowableAttached) return;  // it was thrown again meanwhile
  ResetPosition();
  Hold();
}

void ThrowableWeapon::Hold() {
  if (!_currentJoint) {
    _currentJoint = &OwnerCharacter->AttachPoint().Owner().Add<FixedJoint>();
    _currentJoint->SetConnectedBody(&Rigidbody());
  }
  PlaceHands();
  if (_shouldDisableCollidersWhenAttached) SwitchColliders(false);
}

void ThrowableWeapon::Detach() {
  OwnerCharacter->SwitchVisualActivity(true);
  if (_currentJoint) DestroyNow(*_currentJoint);
  UnlockHands();
  OwnerCharacter->CharacterRagdollController()->StopAll();
  if (_shouldDisableCollidersWhenAttached) SwitchColliders(true);
}

void ThrowableWeapon::LetGo() {
  if (!_isThrowableAttached && _currentJoint) Detach();  // it had come back to the hands
  SwitchThrowableAttach(false);
}

void ThrowableWeapon::ResetToCharacter() {
  if (_isThrowableAttached || !OwnerCharacter) return;
  TurnOffDamage();
  if (_currentJoint) DestroyNow(*_currentJoint);
  const glm::vec3 way = OwnerCharacter->AttachPoint().GetTransform().Position() - AttachPoint().Position();
  Rigidbody().Stop();
  GetTransform().SetPosition(GetTransform().Position() + way);
  Hold();
}

void ThrowableWeapon::PlaceHands() {
  _correctTweener.Kill();
  const auto& hands = OwnerCharacter->Hands();
  const size_t count = _maxHandsCount > 0 ? std::min(size_t(_maxHandsCount), hands.size()) : hands.size();
  for (size_t i = 0; i < count; ++i) {
    if (hands[i] == &OwnerCharacter->AttachPoint()) continue;  // the joint holds it
    const float angle = float(i) * 2 * std::numbers::pi_v<float> / float(hands.size());
    CollisionEntityAttachInfo info = _attachInfo;
    if (!info.Target) info.Target = &AttachPoint();
    info.Offset = {_handsOffset * std::cos(angle), 0, 0};
    hands[i]->SetAttachInfo(info);
    _attachedHands.push_back(hands[i]);
  }
}

void ThrowableWeapon::UnlockHands() {
  for (CollisionEntity* hand : _attachedHands)
    if (hand) hand->SetAttachInfo(CollisionEntityAttachInfo::ZeroAttach());
  _attachedHands.clear();
}

void ThrowableWeapon::ResetPosition() {
  _correctTweener.Kill();
  const glm::vec3 place = GetTransform().Position();
  GetTransform().SetPosition({place.x, place.y, _startZPosition + _zPositionOffset});
}

void ThrowableWeapon::OwnerStateChanged(CharacterState state) {
  if (state == CharacterState::Damaged && (_isThrowableAttached || _currentJoint)) Attack(WeaponInputInfo::Zero());
}

// ---- The throw

void ThrowableWeapon::Attack(const WeaponInputInfo& info) {
  WeaponBase::Attack(info);
  const glm::vec3 direction(info.Direction, 0);
  const bool isThrown = glm::length(direction) > 0.1f;
  _canDamage = isThrown;
  _isInHand = false;
  if (_slicer) _slicer->BeginNewSlice();
  if (_shouldRotateToForward && isThrown) {
    GetTransform().SetUp(direction);
    RememberRotation();
    LeaveNearSurface(direction);
  }
  LetGo();
  SwitchAttaching(false);
  Owner().SetLayerOfTree(LayerNames::Weapon().Layer);  // it is thrown, not lost
  SwitchRigidbody(true);
  Rigidbody().Stop();
  if (isThrown) {
    Rigidbody().AddImpulse(direction * info.Magnitude);
    ClearTrails();
  }
  SetActivityTrails(isThrown);
  _correctTweener = Tween::Between(this, GetTransform().Position().z, 0, double(_correctDuration), [this](float z) {
    const glm::vec3 place = GetTransform().Position();
    GetTransform().SetPosition({place.x, place.y, z});
  });
  _damageActiveRoutine.Stop();
  if (_timeToTurnOffDamage > 0) _damageActiveRoutine = TurnOffDamageLater();
}

Task<> ThrowableWeapon::TurnOffDamageLater() {
  co_await Seconds(_timeToTurnOffDamage);
  TurnOffDamage();
}

void ThrowableWeapon::TurnOffDamage() {
  _damageActiveRoutine.Stop();
  _canDamage = false;
  SetActivityTrails(false);
}

// Held close to a wall it would begin its flight inside.
void ThrowableWeapon::LeaveNearSurface(const glm::vec3& direction) {
  if (Colliders().empty()) return;
  const Bounds bounds = Colliders().front()->WorldBounds();
  const float height = bounds.Size().y;
  const float length = height * _pushColliderSizeMultiplier;
  glm::vec3 from = GetTransform().Position();
  from.z = 0;
  // A long one may reach into the wall in front of him, and would fly on to the other side.
  const float reach = glm::dot(bounds.Center() - from, direction) + glm::dot(bounds.Size(), glm::abs(direction)) / 2;
  if (const auto wall = reach > 0 ? Physics::Ray(from, direction, reach, _bounceLayer) : std::nullopt) {
    const float back = (reach - glm::distance(from, wall->point)) * _pushOffsetMultiplierNearCollisions;
    return GetTransform().SetPosition(GetTransform().Position() - direction * back);
  }
  float sign = 1;
  auto hit = Physics::Ray(from, -direction, length, _bounceLayer);
  if (!hit) {
    hit = Physics::Ray(from - direction * (height / 2), direction, length, _bounceLayer);
    sign = -1;
  }
  if (!hit) return;
  const float push = (length - glm::distance(from, hit->point)) * _pushOffsetMultiplierNearCollisions;
  GetTransform().SetPosition(GetTransform().Position() + direction * (sign * push));
}

// ---- The flight

void ThrowableWeapon::OnPhysicsStep() {
  WeaponBase::OnPhysicsStep();
  if (!_canDamage || Rigidbody().IsKinematic()) return;
  const glm::vec3 velocity = Rigidbody().Velocity();
  const float spin = _spin * _rotationSpeedCurve(glm::length(velocity));
  Rigidbody().SetAngularVelocity({0, 0, velocity.x < 0 ? spin : -spin});
}

bool ThrowableWeapon::IsCarried() const {
  return _isThrowableAttached && OwnerCharacter && OwnerCharacter->CharacterState() == CharacterState::Idle;
}

void ThrowableWeapon::OnLateFrame() {
  if (!IsCarried()) return;
  const Transform& hand = OwnerCharacter->AttachPoint().GetTransform();
  GetTransform().SetPose(hand.PointToWorld({0, -0.07f, 0.01f}), hand.Rotation() * FromAngles({0, -90, -90}));
}

void ThrowableWeapon::OnCollisionEnter(const Collision& collision) {
  if (!OwnerCharacter) return;
  // Not by its layer, which a weapon loses with the first throw.
  if (_canDamage && collision.object.Get<WeaponBase>() &&
      glm::length(collision.relativeVelocity) > _minVelocityForDamage) {
    _collisionWithWeaponImpact.Impact();
    if (_collisionWithWeaponEffect) {
      _collisionWithWeaponEffect->GetTransform().SetPosition(collision.point);
      _collisionWithWeaponEffect->Spawn();
    }
  }
  TryDamage(collision);
}

void ThrowableWeapon::TryDamage(const Collision& collision) {
  if (!_canDamage) return;
  const int layer = collision.object.Layer();
  const bool isCharacter = layer == LayerNames::Character().Layer || layer == LayerNames::Ragdoll().Layer;
  if (!isCharacter && !_damageLayers.Has(layer)) return;
  DamageInfo hit = _damageInfo;
  hit.FillDefault(collision);
  hit.SetVelocity(collision.velocity);
  hit.Slicer = _slicer;
  hit.CharacterDamageBy = OwnerCharacter;
  if (hit.Magnitude() < _minVelocityForDamage) return;
  if (CalculateDamage(hit) && isCharacter) OnAnybodyDamagedEvent(hit);
}

void ThrowableWeapon::OnTriggerEnter(Collider& other) {
  if (!OwnerCharacter || !_damageLayers.Has(other.Owner().Layer())) return;
  if (auto* damageable = other.Owner().Get<IDamageable>()) damageable->DamageTrigger(*OwnerCharacter);
}

// ---- Trails

void ThrowableWeapon::SetActivityTrails(bool isActive) {
  if (_trailRenderer) _trailRenderer->SetEmitting(isActive);
  for (TrailRenderer* trail : _trailRenderersArena)
    if (trail) trail->SetEmitting(isActive);
}

void ThrowableWeapon::ClearTrails() {
  if (_trailRenderer) _trailRenderer->Clear();
  for (TrailRenderer* trail : _trailRenderersArena)
    if (trail) trail->Clear();
}

namespace {

void Tint(TrailRenderer& trail, Color color) {
  Color end = color;
  end.a = 0;
  trail.SetColors(Gradient({{0, color}, {1, end}}));
}

}  // namespace

void ThrowableWeapon::SetColor(const Color& color) {
  if (_trailRenderer) Tint(*_trailRenderer, color);
}
void ThrowableWeapon::SetArenaColor(const Color& color) {
  for (TrailRenderer* trail : _trailRenderersArena)
    if (trail) Tint(*trail, color);
}

}  // namespace game
