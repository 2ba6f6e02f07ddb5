/*
 * Turns a mesh into draw items, one for each slot that has triangles, with the detail chosen by
 * how large the object appears to the camera. Without a mesh nothing is drawn, and the bounds
 * shrink to the place of the object.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {

REGISTER(MeshRenderer)

Bounds MeshRenderer::WorldBounds() const {
  const glm::mat4& world = GetTransform().ToWorld();
  return _mesh ? _mesh->LocalBounds().Transformed(world) : Bounds::Around(world[3], glm::vec3(0));
}

void MeshRenderer::Collect(DrawList& list) {
  if (!_mesh) return;
  const glm::mat4& world = GetTransform().ToWorld();
  // The longer of the first two axes counts: lengths 2 and 3 give 3.
  const float scale = std::sqrt(std::max(glm::dot(world[0], world[0]), glm::dot(world[1], world[1])));
  const MeshOnGpu& mesh = _mesh->SeenAt(list.PixelsPerUnit(world[3]) * scale);
  for (size_t slot = 0; slot < mesh.Ranges().size(); ++slot) {
    const MeshOnGpu::Range range = mesh.Ranges()[slot];
    if (!range.count) continue;
    DrawItem& item = list.items.emplace_back(MakeItem(slot));
    item.buffer = &mesh.Buffer();
    item.first = range.first;
    item.count = range.count;
    item.swing = _swing;
  }
}

}  // namespace engine
