#include "engine/render/SkinnedMeshRenderer.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {

REGISTER(SkinnedMeshRenderer)

Bounds SkinnedMeshRenderer::WorldBounds() const {
  const Transform& root = _rootBone ? *_rootBone : GetTransform();
  if (_localBounds.min != _localBounds.max || !_mesh) return _localBounds.Transformed(root.ToWorld());
  const Bounds& mesh = _mesh->LocalBounds();
  const float reach = glm::length(mesh.Size());
  return Bounds::Around(mesh.Center(), glm::vec3(reach * 2)).Transformed(GetTransform().ToWorld());
}

void SkinnedMeshRenderer::Collect(DrawList& list) {
  const Mesh* mesh = _mesh;
  if (!mesh || mesh->BindPoses().empty()) return;
  const auto& poses = mesh->BindPoses();
  _rows.resize(poses.size() * 3);
  for (size_t i = 0; i < poses.size(); ++i) {
    const Transform* bone = i < _bones.size() ? _bones[i].Get() : nullptr;
    const glm::mat4 moved = glm::transpose(bone ? bone->ToWorld() * poses[i] : GetTransform().ToWorld());
    for (size_t row = 0; row < 3; ++row) _rows[i * 3 + row] = moved[int(row)];
  }
  const MeshOnGpu& seen = mesh->SeenAt(list.PixelsPerUnit(GetTransform().Position()));
  for (size_t slot = 0; slot < seen.Ranges().size(); ++slot) {
    const MeshOnGpu::Range range = seen.Ranges()[slot];
    if (!range.count) continue;
    DrawItem& item = list.items.emplace_back(MakeItem(slot));
    item.buffer = &seen.Buffer();
    item.first = range.first;
    item.count = range.count;
    item.form = DrawItem::Form::Skinned;
    item.world = glm::mat4(1);
    item.bones = _rows;
  }
}

}  // namespace engine
