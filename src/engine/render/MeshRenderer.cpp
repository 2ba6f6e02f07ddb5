#include "engine/render/MeshRenderer.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"

namespace engine {

REGISTER(MeshRenderer)

Bounds MeshRenderer::WorldBounds() const {
  const glm::mat4& world = GetTransform().ToWorld();
  return _mesh ? _mesh->LocalBounds().Transformed(world) : Bounds::Around(world[3], glm::vec3(0));
}

void MeshRenderer::Collect(DrawList& list) {
  const Mesh* mesh = _mesh;
  if (!mesh) return;
  const gpu::VertexBuffer& buffer = mesh->Buffer();
  for (size_t slot = 0; slot < mesh->Ranges().size(); ++slot) {
    const Mesh::Range range = mesh->Ranges()[slot];
    if (!range.count) continue;
    DrawItem& item = list.items.emplace_back(MakeItem(slot));
    item.buffer = &buffer;
    item.first = range.first;
    item.count = range.count;
  }
}

}  // namespace engine
