#include "engine/render/SpriteRenderer.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {

REGISTER(SpriteRenderer)

glm::vec2 SpriteRenderer::HalfSize() const {
  const glm::vec2 pixels = _sprite ? glm::vec2(_sprite->Size()) : glm::vec2(1);
  return glm::vec2(pixels.x / std::max(pixels.y, 1.f), 1) * _height / 2.f;
}

Bounds SpriteRenderer::WorldBounds() const {
  return Bounds::Around({0, 0, 0}, {HalfSize() * 2.f, 0}).Transformed(GetTransform().ToWorld());
}

void SpriteRenderer::Collect(DrawList& list) {
  if (!_sprite) return;
  const glm::mat4& world = GetTransform().ToWorld();
  const glm::vec2 half = HalfSize();
  const glm::vec3 center(world[3]), up = glm::vec3(world[1]) * half.y;
  Strip strip;
  strip.from = center - up;
  strip.to = center + up;
  // Who looks at its face has the object's +X at the left.
  strip.fromSide = strip.toSide = glm::vec3(world[0]) * -half.x;
  strip.fromColor = strip.toColor = gpu::PackColor(_color);
  const size_t first = list.strips.size();
  list.strips.push_back(strip);
  DrawItem item = MakeItem(0, Material::Flat());
  item.texture = _sprite;
  list.AddStrips(std::move(item), first);
}

}  // namespace engine
