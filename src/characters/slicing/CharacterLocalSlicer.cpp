#include "characters/slicing/CharacterLocalSlicer.h"

#include "audio/AudioSystemUnit.h"
#include "audio/Sound3dSfxSource.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "core/utils/VectorUtills.h"
#include "engine/animation/Animator.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"

namespace game {

REGISTER(CharacterLocalSlicer)

void CharacterLocalSlicer::SetDead(bool isDead) {
  if (std::exchange(_isDead, isDead) != isDead) OnCharacterSlicerDead(isDead);
}

void CharacterLocalSlicer::Slice(const Plane& plane, int sliceId, const Callback<const SliceResult&>& callback) {
  const double now = Time::Real();
  if (sliceId == 0 ? now < _lastSliceTime + double(delayBetweenSlices) : sliceId == _sliceId) return;
  if (IsSlicing()) return;
  _lastSliceTime = now;
  _sliceId = sliceId;
  // Cameras and effects go on following this object, so it falls with its own half, which lies behind the plane.
  StartSlice(plane.Side(GetTransform().Position()) > 0 ? plane.Turned() : plane, callback);
}

std::unique_ptr<SliceData> CharacterLocalSlicer::PrepareData(const Plane& plane) {
  return _maxSliceCount > 0 ? CharacterSliceableBase::PrepareData(plane) : nullptr;
}

void CharacterLocalSlicer::SliceFinished(const SliceResult& result) {
  if (!result.isSliced) return;
  for (const SlicedMesh& mesh : result.meshes)
    for (const size_t side : {size_t(0), size_t(1)})
      for (const CutEdge& edge : mesh.edges)
        if (mesh.renderers[side]) SpawnBlood(edge, *mesh.renderers[side], mesh.normals[side]);

  --_maxSliceCount;
  const bool isFirst = !_isDead;
  SetDead(true);
  for (SceneObject* half : result.halves) {
    auto& slicer = *half->Get<CharacterLocalSlicer>();
    if (isFirst && _convertToRagdoll) ConvertToRagdoll(*half);
    slicer.SetDead(true);
    slicer._maxSliceCount = _maxSliceCount;
    slicer._sliceId = _sliceId;
    slicer._lastSliceTime = _lastSliceTime;
    // The figure itself still asks its parts where it is; the copy's have no figure.
    for (CollisionEntity* part : half->GetAllInTree<CollisionEntity>(true)) {
      if (half == &Owner())
        part->SetEnabled(false);
      else
        DestroyNow(*part);
    }
  }
  if (_sound3dSfxSource && MulticallLockerUtils::TryPlay(_soundsLockerInfo)) _sound3dSfxSource->Play();

  for (const size_t side : {size_t(0), size_t(1)}) {
    const glm::vec3 apart = VectorUtills::DirectionOf(result.halves[1 - side]->GetTransform().Position() -
                                                      result.halves[side]->GetTransform().Position());
    Body* body = result.bodies[side] ? result.bodies[side].Get() : result.halves[side]->Get<Body>();
    if (body) body->AddImpulse((apart + SliceDirection) * SliceForce);
  }
}

void CharacterLocalSlicer::ConvertToRagdoll(SceneObject& half) {
  if (auto* animator = half.Get<Animator>()) DestroyNow(*animator);
  for (Collider* collider : half.GetAllInTree<Collider>())
    if (collider->IsEnabled()) collider->SetTrigger(false);
  for (Body* body : half.GetAllInTree<Body>())
    if (body->DetectsCollisions()) body->SetKinematic(false);
  if (!half.GetInTree<Body>()) MakeBody(half);
  SmoothDepenetration(&half);
}

// Of what stood still until now.
void CharacterLocalSlicer::MakeBody(SceneObject& half) {
  Bounds bounds = Bounds::Nothing();
  for (const Renderer* renderer : half.GetAllInTree<Renderer>())
    if (renderer->IsEnabled()) bounds.Add(renderer->WorldBounds());
  if (bounds.HoldsNothing()) return;
  auto& body = half.Add<Body>();
  body.SetFrozen(Freeze::OutOfPlane);
  auto& box = half.Add<BoxCollider>();
  box.SetCenter(half.GetTransform().PointToLocal(bounds.Center()));
  box.SetSize(glm::max(glm::abs(half.GetTransform().VectorToLocal(bounds.Size())), glm::vec3(0.04f)));
}

// The halves begin inside each other, and would be thrown apart.
Task<> CharacterLocalSlicer::SmoothDepenetration(Ref<SceneObject> half) {
  std::vector<Ref<Body>> bodies;
  for (Body* body : half->GetAllInTree<Body>()) bodies.emplace_back(body);
  for (Body* body : bodies) body->SetSoftContacts(true);
  co_await Seconds(1);
  for (Body* body : bodies)
    if (body) body->SetSoftContacts(false);
}

void CharacterLocalSlicer::SpawnBlood(const CutEdge& edge, const Renderer& renderer, glm::vec3 normal) {
  if (!_bloodEffect || (_bloodDelay && _bloodDelay->IsRunning())) return;
  _bloodDelay = std::make_unique<UnscaledTimer>(_delayBetweenSpawnBlood);
  _bloodDelay->Start();

  glm::vec3 point(0);
  for (const glm::vec3& one : edge.points) point += one / float(edge.points.size());
  const Transform* bone = &renderer.GetTransform();
  if (const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(&renderer)) {
    // The bone that holds most of the edge takes the blood along.
    std::vector<float> sums(skinned->Bones().size());
    for (const BoneWeights& weights : edge.weights)
      for (size_t i = 0; i < 4; ++i)
        if (weights.bones[i] < sums.size()) sums[weights.bones[i]] += weights.weights[i];
    const auto strongest = size_t(std::ranges::max_element(sums) - sums.begin());
    if (strongest >= sums.size() || !skinned->Bones()[strongest]) return;
    bone = skinned->Bones()[strongest];
    point = glm::vec3(skinned->GetMesh()->BindPoses()[strongest] * glm::vec4(point, 1));
    normal = bone->DirectionToLocal(normal);
  }
  const SpawnedEffect* blood = _bloodEffect->Spawn();
  if (!blood || !blood->Effect) return;
  Transform& place = blood->Effect->GetTransform();
  place.SetPose(bone->PointToWorld(point), bone->Rotation() * FromToRotation(_bloodDirection, normal));
  const glm::vec3 scale = _bloodEffect->Info().SourceEffect->GetTransform().LocalScale();
  place.SetLocalScale(_isBloodScaleAligned ? scale / bone->WorldScale() : scale);
}

}  // namespace game
