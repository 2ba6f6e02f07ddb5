#include "characters/slicing/CharacterSliceableBase.h"

#include <set>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Joint.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

REGISTER(SlicingMarker)
REGISTER(CharacterSliceableBase)

namespace {

/// In an order that a copy of the tree shares.
std::vector<SceneObject*> AllOf(SceneObject& root) {
  std::vector<SceneObject*> objects;
  root.VisitTree([&](SceneObject& one) { objects.push_back(&one); });
  return objects;
}

Mesh* MeshOf(const Renderer& renderer) {
  if (const auto* rigid = dynamic_cast<const MeshRenderer*>(&renderer)) return rigid->GetMesh();
  if (const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(&renderer)) return skinned->GetMesh();
  return nullptr;
}

void SetMesh(Renderer& renderer, Mesh* mesh) {
  if (auto* rigid = dynamic_cast<MeshRenderer*>(&renderer)) rigid->SetMesh(mesh);
  if (auto* skinned = dynamic_cast<SkinnedMeshRenderer*>(&renderer)) skinned->SetMesh(mesh);
}

/// From the space of the mesh into the world, as each bone has it.
std::vector<glm::mat4> BonesOf(const SkinnedMeshRenderer& renderer) {
  std::vector<glm::mat4> bones = renderer.GetMesh()->BindPoses();
  for (size_t i = 0; i < bones.size(); ++i) {
    const Transform* bone = i < renderer.Bones().size() ? renderer.Bones()[i].Get() : nullptr;
    bones[i] = bone ? bone->ToWorld() * bones[i] : renderer.GetTransform().ToWorld();
  }
  return bones;
}

/// -1 behind the plane, 1 before it, 0 when it may go through.
int SideOf(const Bounds& bounds, const Plane& plane) {
  const float middle = plane.Side(bounds.Center()), reach = glm::dot(glm::abs(plane.normal), bounds.Size() / 2.f);
  return middle > reach ? 1 : middle < -reach ? -1 : 0;
}

/// One half while it is made: what of the figure belongs to it.
struct Half {
  explicit Half(SceneObject& half) : root(half), objects(AllOf(half)) {}

  SceneObject& root;
  std::vector<SceneObject*> objects;
  std::set<Body*> bodies;  // that stay
  std::set<Body*> cut;     // and have lost a part

  /// The first one of several, so that a fight can be played again as it was.
  Body* Heaviest() const {
    Body* heaviest = nullptr;
    for (const SceneObject* object : objects)
      if (Body* body = object->Get<Body>(); bodies.contains(body) && (!heaviest || body->Mass() > heaviest->Mass()))
        heaviest = body;
    return heaviest;
  }

  Body* BodyOf(const SceneObject& object) const {
    for (const SceneObject* one = &object; one; one = one == &root ? nullptr : one->Parent())
      if (Body* body = one->Get<Body>()) return body;
    return nullptr;
  }
};

/// Those that move what the renderer draws.
std::set<Body*> BodiesOf(const Half& half, const Renderer& renderer) {
  std::set<Body*> bodies;
  if (const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(&renderer)) {
    constexpr float kLeast = 0.5f;
    for (const BoneWeights& weights : skinned->GetMesh()->Data().weights)
      for (size_t i = 0; i < 4; ++i) {
        const size_t bone = weights.bones[i];
        if (weights.weights[i] > kLeast && bone < skinned->Bones().size() && skinned->Bones()[bone])
          bodies.insert(half.BodyOf(skinned->Bones()[bone]->Owner()));
      }
  } else {
    bodies.insert(half.BodyOf(renderer.Owner()));
  }
  bodies.erase(nullptr);
  return bodies;
}

/// A part that was cut is as large as what is left of its mesh.
void FitCollider(const Body& body) {
  for (Collider* collider : body.Owner().GetAll<Collider>()) DestroyNow(*collider);
  const Bounds bounds = body.Owner().Get<MeshRenderer>()->GetMesh()->LocalBounds();
  auto& box = body.Owner().Add<BoxCollider>();
  box.SetCenter(bounds.Center());
  box.SetSize(glm::max(bounds.Size() * 0.9f, glm::vec3(0.04f)));
}

/// What the plane has cut, by object. A mesh that it only came near to goes to one of the halves as a whole.
std::map<const SceneObject*, MeshSlice*> FindCut(SliceData& data) {
  std::map<const SceneObject*, MeshSlice*> slices;
  for (MeshSlice& slice : data.meshes) {
    if (slice.cut.edges.empty())
      data.areBefore[slice.object] = slice.cut.above.TriangleCount() > 0;
    else
      slices[slice.object] = &slice;
  }
  return slices;
}

/// A copy begins at rest.
void CopyMotion(const Half& original, const Half& copy) {
  for (size_t i = 0; i < original.objects.size(); ++i) {
    const Body* from = original.objects[i]->Get<Body>();
    if (!from) continue;
    Body& to = *copy.objects[i]->Get<Body>();
    to.SetVelocity(from->Velocity());
    to.SetAngularVelocity(from->AngularVelocity());
  }
}

/// Lets go of all bodies of the other half, and of the joints that led there.
void Separate(const Half& half, const Plane& plane, bool isBefore) {
  for (SceneObject* object : half.objects) {
    Body* body = object->Get<Body>();
    if (!body) continue;
    const bool stays = half.bodies.contains(body);
    for (Joint* joint : object->GetAll<Joint>()) {
      const bool isHere = (plane.Side(object->GetTransform().Position()) >= 0) == isBefore;
      if (!stays || !isHere || !half.bodies.contains(joint->ConnectedBody())) DestroyNow(*joint);
    }
    if (!stays) {
      // Others may still know it.
      body->SetKinematic(true);
      body->SetDetectsCollisions(false);
      for (Collider* collider : object->GetAll<Collider>()) collider->SetEnabled(false);
    } else if (half.cut.contains(body)) {
      FitCollider(*body);
    }
  }
  // The parts of a body overlap at its joints.
  const std::vector<Collider*> colliders = half.root.GetAllInTree<Collider>();
  for (size_t i = 0; i < colliders.size(); ++i)
    for (size_t j = i + 1; j < colliders.size(); ++j) colliders[i]->Ignore(*colliders[j]);
}

}  // namespace

void CharacterSliceableBase::StartSlice(const Plane& plane, const Callback<const SliceResult&>& callback) {
  if (auto data = PrepareData(plane)) SliceRoutine(std::move(data), callback);
}

std::unique_ptr<SliceData> CharacterSliceableBase::PrepareData(const Plane& plane) {
  auto data = std::make_unique<SliceData>();
  data->plane = plane;
  data->inside = _inside;
  for (const SceneObject* object : AllOf(Owner())) {
    const auto* renderer = object->Get<Renderer>();
    const Mesh* mesh = renderer && renderer->IsRunning() ? MeshOf(*renderer) : nullptr;
    if (!mesh) continue;
    if (const int side = SideOf(renderer->WorldBounds(), plane); side != 0) {
      data->areBefore[object] = side > 0;
      continue;
    }
    MeshSlice& slice = data->meshes.emplace_back();
    slice.object = object;
    slice.mesh = mesh->Data();
    if (const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(renderer)) {
      slice.plane = plane;
      slice.bones = BonesOf(*skinned);
    } else {
      slice.plane = plane.In(object->GetTransform().ToWorld());
    }
  }
  return data;
}

Task<> CharacterSliceableBase::SliceRoutine(std::unique_ptr<SliceData> data, Callback<const SliceResult&> callback) {
  auto& marker = Owner().Add<SlicingMarker>();
  // The work may outlive this object; then nobody reads what it has done.
  const std::shared_ptr<SliceData> work = std::move(data);
  co_await Tasks::Background([work] {
    for (MeshSlice& slice : work->meshes) slice.cut = CutMesh(slice.mesh, slice.plane, work->inside, slice.bones);
    work->duration = std::chrono::steady_clock::now() - work->start;
  });
  DestroyNow(marker);
  const SliceResult result = MakeHalves(*work);
  SliceFinished(result);
  callback(result);
}

Mesh* CharacterSliceableBase::Keep(MeshData mesh) {
  return _meshes.emplace_back(std::make_shared<Mesh>(std::move(mesh))).get();
}

SliceResult CharacterSliceableBase::MakeHalves(SliceData& data) {
  SliceResult result;
  const auto slices = FindCut(data);
  if (slices.empty()) return result;
  result.isSliced = true;

  SceneObject& copy = Instantiate(Owner(), Owner().Parent());
  copy.GetTransform().SetPose(GetTransform().Position(), GetTransform().Rotation());
  std::array<Half, 2> halves{Half(Owner()), Half(copy)};
  for (size_t i = 0; i < halves[0].objects.size(); ++i) {
    const SceneObject* original = halves[0].objects[i];
    const auto slice = slices.find(original);
    const auto whole = data.areBefore.find(original);
    if (slice == slices.end() && whole == data.areBefore.end()) continue;
    SlicedMesh* sliced = slice == slices.end() ? nullptr : &result.meshes.emplace_back();
    for (const size_t side : {size_t(0), size_t(1)}) {
      Half& half = halves[side];
      auto& renderer = *half.objects[i]->Get<Renderer>();
      if (!sliced && whole->second != (side == 1)) {
        renderer.SetEnabled(false);
        continue;
      }
      if (sliced) {
        MeshCut& cut = slice->second->cut;
        Mesh* made = Keep(std::move(side == 0 ? cut.below : cut.above));
        made->SetBindPoses(MeshOf(renderer)->BindPoses());
        SetMesh(renderer, made);
      }
      half.bodies.merge(BodiesOf(half, renderer));
      if (!sliced) continue;
      if (Body* body = renderer.Owner().Get<Body>(); body && dynamic_cast<MeshRenderer*>(&renderer))
        half.cut.insert(body);
      sliced->renderers[side] = &renderer;
      sliced->normals[side] = slice->second->plane.normal * (side == 0 ? 1.f : -1.f);
    }
    if (sliced) sliced->edges = std::move(slice->second->cut.edges);
  }

  CopyMotion(halves[0], halves[1]);
  for (const size_t side : {size_t(0), size_t(1)}) {
    Half& half = halves[side];
    Separate(half, data.plane, side == 1);
    result.halves[side] = &half.root;
    result.bodies[side] = half.Heaviest();
  }
  copy.Get<CharacterSliceableBase>()->_meshes = _meshes;
  return result;
}

}  // namespace game
