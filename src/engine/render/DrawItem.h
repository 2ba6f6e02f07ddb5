#pragma once
#include "engine/maths/Rect.h"
#include "engine/render/Sorting.h"

namespace engine {

class Material;
class PropertyBlock;

namespace gpu {
class VertexBuffer;
}

/// One call to the GPU, on its way from a renderer to the cameras that see it. Lives for one frame.
struct DrawItem {
  enum class Form : uint8_t { Mesh, Skinned, Quads };

  const gpu::VertexBuffer* buffer = nullptr;
  size_t first = 0, count = 0;  // corners, or quads
  Form form = Form::Mesh;
  bool castsShadow = true;
  uint8_t layer = 0;
  const Material* material = nullptr;
  const PropertyBlock* overrides = nullptr;      // of the whole renderer
  const PropertyBlock* slotOverrides = nullptr;  // go first
  glm::mat4 world{1};
  std::span<const glm::vec4> bones;  // three rows of a matrix each
  Bounds bounds;
  SortingPath sorting;
};

}  // namespace engine
