#pragma once
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Draws a mesh that bends with other objects. Mesh, bones and bounds may be replaced at any time.
class SkinnedMeshRenderer : public Renderer {
  FIELDS(SkinnedMeshRenderer, Renderer, _mesh, _bones, _rootBone, _localBounds)
 public:
  Mesh* GetMesh() const { return _mesh; }
  void SetMesh(Mesh* mesh) { _mesh = mesh; }
  /// In the order of the mesh's bones. A missing one leaves its part where it was modelled.
  const std::vector<Ref<Transform>>& Bones() const { return _bones; }
  void SetBones(std::vector<Ref<Transform>> bones) { _bones = std::move(bones); }
  /// What the bounds go with; its own object when there is none.
  void SetRootBone(Transform* bone) { _rootBone = bone; }
  /// Relative to the root bone. Empty bounds follow the mesh, with room for its poses.
  const Bounds& LocalBounds() const { return _localBounds; }
  void SetLocalBounds(const Bounds& bounds) { _localBounds = bounds; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  Ref<Mesh> _mesh;
  std::vector<Ref<Transform>> _bones;
  Ref<Transform> _rootBone;
  Bounds _localBounds;

  std::vector<glm::vec4> _rows;  // of the bones' matrices, in this frame
};

}  // namespace engine
