/*
 * Swaps a whole object for loose pieces. Collisions and triggers count only once the starting wait
 * is over; they and outside callers meet in TriggerBreak, which lets one break through. Break then
 * makes the pieces, fits and throws them, and starts the timers that end them. These steps share
 * the list of piece bodies, and the late ones check each entry, since a piece may be gone by then.
 */
#include "levels/objects/breakables/BreakableObject.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "engine/render/particles/ParticleSystem.h"
#include "feedback/HapticManager.h"
#include "levels/objects/breakables/Pieces.h"

namespace game {

REGISTER(BreakableObject)

void BreakableObject::OnCreated() {
  _breakableCollider = Owner().Get<Collider>();
  WaitForCollisions();
}

Task<> BreakableObject::WaitForCollisions() {
  // Counted from the call, so the frames run alongside the delay and the longer of the two
  // decides. With both at -1 nothing is waited for.
  const uint64_t frame = Time::FrameCount() + uint64_t(std::max(ignoreCollisionStartFrames, 0));
  if (ignoreCollisionStartDelay > 0) co_await Seconds(double(ignoreCollisionStartDelay));
  if (Time::FrameCount() < frame) co_await Until([frame] { return Time::FrameCount() >= frame; });
  _canCollision = true;
}

void BreakableObject::OnCollisionEnter(const Collision& collision) {
  if (!_canCollision || ignoredCollisionLayers.Has(collision.object.Layer())) return;
  if (glm::length(collision.relativeVelocity) > durability) TriggerBreak();
}

void BreakableObject::OnTriggerEnter(Collider& other) {
  if (!_canCollision || ignoredCollisionLayers.Has(other.Owner().Layer())) return;
  // Speed does not matter here. A solid object that enters somebody else's trigger stays whole.
  if (_breakableCollider && _breakableCollider->IsTrigger()) TriggerBreak();
}

void BreakableObject::TriggerBreak() {
  if (_isTriggered || !IsRunning() || !CanBreak) return;
  OnBeforeBreak();
  _isTriggered = true;
  if (SceneObject* whole = Owner().FindChild("object")) {
    _destroyObject = &whole->GetTransform();
    if (_breakableCollider) DestroyNow(*_breakableCollider);
    if (Body* body = Owner().Get<Body>()) DestroyNow(*body);
    // While the whole one still stands: MakeFragments looks up its children by name.
    Break();
    Destroy(*whole);
    whole->SetActive(false);
  }
  OnBreak();
}

// Relies on the plain call having filled the list before it returns. The pushes follow even if the
// object was broken already, so a later hit moves its pieces again. With force 100 and 20 percent,
// each component of the direction is multiplied by its own number from 80 to 120.
void BreakableObject::TriggerBreak(const glm::vec3& direction, float force, float percentRandom) {
  TriggerBreak();
  const float least = (100 - percentRandom) / 100 * force, most = (100 + percentRandom) / 100 * force;
  const auto any = [](float from, float to) {
    return glm::vec3(Random::Range(from, to), Random::Range(from, to), Random::Range(from, to));
  };
  for (Body* piece : _fragmentsRigidbodies) {
    if (!piece) continue;
    piece->AddForce(direction * any(least, most));
    piece->AddTorque(any(-least, most));
  }
}

Task<> BreakableObject::Break() {
  if (breakParticles) {
    auto& particles = Instantiate(*breakParticles);
    particles.GetTransform().SetPose(GetTransform().Position(), GetTransform().Rotation());
    Destroy(particles.Owner(), particles.Seconds());
  }
  MakeFragments();
  if (adaptiveScale) FitScale();
  for (Body* piece : _fragmentsRigidbodies) {
    if (explosiveForce > 0)
      ThrowPiece(*piece, explosiveForce);
    else
      piece->Stop();
  }
  if (MulticallLockerUtils::TryPlay(breakMulticallInfo)) {
    AudioUtils::Play(breakSound);
    HapticManager::Instance().Impact(breakImpact);
  }
  // Both run beside the wait below. With the defaults the colliders go off after 1 second and
  // everything is destroyed after 2.
  RemoveColliders();
  RemoveRigid();
  if (waitForDestroy <= 0) co_return;
  co_await Seconds(double(waitForDestroy));
  if (_fragmented) Destroy(*_fragmented);
  if (shouldDestroyMainObject) Destroy(Owner());
}

void BreakableObject::MakeFragments() {
  if (!fragments) return;
  _fragmented = &Instantiate(*fragments, &Owner());
  SceneObject* pieces = _fragmented->FindChild("fragments");
  if (!pieces) return;
  pieces->EachChild([&](SceneObject& piece) {
    if (Body* body = piece.Get<Body>()) _fragmentsRigidbodies.emplace_back(body);
    if (!_shouldSwitchFragmentsActivity) return;
    if (const SceneObject* known = _destroyObject->Owner().FindChild(piece.Name()))
      piece.SetActive(known->IsActiveSelf());
  });
}

// Moves the object's scale into the pieces and sets its own back to 1. At scale 2, a piece of size
// 1 at 3 gets size 1.9 at 6.
void BreakableObject::FitScale() {
  const glm::vec3 scale = GetTransform().LocalScale();
  for (Body* piece : _fragmentsRigidbodies) {
    Transform& place = piece->GetTransform();
    place.SetLocalScale(scale * place.LocalScale() * AdaptiveScaleCorrectionFactor);
    place.SetLocalPosition(scale * place.LocalPosition());
  }
  GetTransform().SetLocalScale(glm::vec3(1));
}

Task<> BreakableObject::RemoveColliders() {
  if (waitForRemoveCollider <= 0) co_return;
  co_await Seconds(double(waitForRemoveCollider));
  for (Body* piece : _fragmentsRigidbodies)
    if (piece) piece->Owner().Each<Collider>([](Collider& collider) { collider.SetEnabled(false); });
}

Task<> BreakableObject::RemoveRigid() {
  // With the defaults, 10 against 2, the pieces are gone first, so none is frozen.
  if (waitForRemoveRigid <= 0 || waitForRemoveRigid >= waitForDestroy) co_return;
  co_await Seconds(double(waitForRemoveRigid));
  SwitchRigidbodyKinematic(true);
}

void BreakableObject::AddForce(Body& fragment, float force) { ThrowPiece(fragment, force); }

void BreakableObject::AddForce(float force, int startIndex) {
  for (size_t i = size_t(startIndex); i < _fragmentsRigidbodies.size(); ++i)
    if (Body* piece = _fragmentsRigidbodies[i]) AddForce(*piece, force);
}

void BreakableObject::SwitchRigidbodyKinematic(bool isKinematic, int startIndex) {
  for (size_t i = size_t(startIndex); i < _fragmentsRigidbodies.size(); ++i)
    if (Body* piece = _fragmentsRigidbodies[i]) SwitchRigidbodyKinematic(*piece, isKinematic);
}

}  // namespace game
