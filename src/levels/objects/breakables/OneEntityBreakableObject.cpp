/*
 * Breaks an object into pieces that are there from the start, held still as kinematic bodies.
 * Touches of the main collision entity and outside calls lead to TriggerBreak, which works once;
 * BreakRandomFragment can take pieces off before that. Those move to a second list, so the break
 * does not throw them again, and OnDestroyed clears them away.
 */
#include "levels/objects/breakables/OneEntityBreakableObject.h"

#include "engine/objects/Method.h"
#include "feedback/EffectSpawner.h"
#include "levels/model/CommonCollisionEntity.h"
#include "levels/objects/breakables/Pieces.h"

namespace game {

REGISTER(OneEntityBreakableObject)
METHOD(OneEntityBreakableObject, TriggerBreak)

void OneEntityBreakableObject::OnCreated() {
  SwitchActivity(true);
  _mainCollisionEntity->CollisionEnterEvent.Add(this, &OneEntityBreakableObject::Collided);
  _mainCollisionEntity->TriggerEnterEvent.Add(this, &OneEntityBreakableObject::Entered);
}

// They may lie elsewhere in the tree.
void OneEntityBreakableObject::OnDestroyed() {
  for (Body* piece : _looseFragments)
    if (piece) Destroy(piece->Owner());
}

void OneEntityBreakableObject::SwitchActivity(bool isActive) {
  _aliveSwitcher.SwitchActivity(isActive);
  if (!isActive) return;
  for (Body* piece : _fragments) piece->SetKinematic(true);
}

void OneEntityBreakableObject::Collided(const Collision& collision) {
  if (_canCollisionBreak && glm::length(collision.relativeVelocity) > _durability) TriggerBreak();
}

void OneEntityBreakableObject::Entered(Collider&) {
  const Collider* own = _mainCollisionEntity->Collider();
  if (_canCollisionBreak && own && own->IsTrigger()) TriggerBreak();
}

void OneEntityBreakableObject::TriggerBreak() {
  // CanBreak is asked first, so a refused call does not use up the one break.
  if (!CanBreak || std::exchange(_isBroken, true)) return;
  SwitchActivity(false);
  OnBeforeBreak();
  Break();
  OnBreak();
}

Task<> OneEntityBreakableObject::Break() {
  if (_explosiveForce > 0)
    AddForce(_explosiveForce);
  else
    for (Body* piece : _fragments) piece->Stop();
  if (_breakImpact.Impact() && _breakEffect) _breakEffect->Spawn();
  if (_waitForDestroy <= 0) co_return;
  co_await Seconds(double(_waitForDestroy));
  // Each on its own: with FragmentsSpawnRoot set, the pieces may no longer lie below the owner.
  for (Body* piece : _fragments)
    if (piece) Destroy(piece->Owner());
  Destroy(Owner());
}

// Asking for more than are left takes them all. The object does not count as broken, so
// TriggerBreak still works on the rest.
void OneEntityBreakableObject::BreakRandomFragment(int count) {
  SwitchActivity(false);
  for (; count > 0 && !_fragments.empty(); --count) {
    const size_t chosen = size_t(Random::Range(0, int(_fragments.size())));
    AddForce(*_fragments[chosen], _explosiveForce);
    _looseFragments.push_back(_fragments[chosen]);
    _fragments.erase(_fragments.begin() + std::ptrdiff_t(chosen));
  }
}

void OneEntityBreakableObject::AddForce(float force) {
  for (Body* piece : _fragments)
    if (piece) AddForce(*piece, force);
}

void OneEntityBreakableObject::AddForce(Body& fragment, float force) {
  if (FragmentsSpawnRoot) fragment.Owner().SetParent(&FragmentsSpawnRoot->Owner());
  // First, since a kinematic body does not answer to forces.
  fragment.SetKinematic(false);
  ThrowPiece(fragment, force);
}

}  // namespace game
