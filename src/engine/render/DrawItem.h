#pragma once
#include "engine/maths/Bounds.h"
#include "engine/render/Sorting.h"

namespace engine {

class Material;
class PropertyBlock;
class Texture;

namespace gpu {
class VertexBuffer;
}

/// One call to the GPU, on its way from a renderer to a camera that sees it. Lives for one frame.
struct DrawItem {
  enum class Form : uint8_t { Mesh, Skinned, Strips };

  const gpu::VertexBuffer* buffer = nullptr;
  size_t first = 0, count = 0;  // corners, or strips
  Form form = Form::Mesh;
  bool castsShadow = true;
  const Material* material = nullptr;
  const PropertyBlock* overrides = nullptr;      // of the whole renderer
  const PropertyBlock* slotOverrides = nullptr;  // go first
  const Texture* texture = nullptr;              // goes before all properties
  glm::mat4 world{1};
  glm::vec3 swing{0};                // of its loose ends
  std::span<const glm::vec4> bones;  // three rows of a matrix each
  Bounds bounds;
  SortingPath sorting;
};

/// A flat piece between two lines in the world: a sprite, a particle, a piece of a trail. Each line goes from its
/// middle to both sides by `side`.
struct Strip {
  glm::vec3 from{0}, fromSide{0};
  glm::vec3 to{0}, toSide{0};
  uint32_t fromColor = ~0u, toColor = ~0u;  // see gpu::PackColor
  glm::vec4 uv{0, 1, 1, 0};                 // of the left end of `from` and the right end of `to`
};

/// What one camera is about to draw.
struct DrawList {
  std::vector<DrawItem> items;
  std::vector<Strip> strips;
  // The camera's place and axes, for what turns towards it.
  glm::vec3 eye{0}, right{0}, up{0}, forward{0};
  bool isOrthographic = false;
  float pixels = 1;  // that a unit takes, for a perspective at distance 1

  float PixelsPerUnit(const glm::vec3& place) const {
    return isOrthographic ? pixels : pixels / std::max(glm::dot(place - eye, forward), 0.1f);
  }

  /// The strips added since `first` belong to the item; without any it is dropped.
  void AddStrips(DrawItem item, size_t first);
};

}  // namespace engine
