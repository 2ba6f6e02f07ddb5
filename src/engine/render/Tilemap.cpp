#include "engine/render/Tilemap.h"

#include "engine/objects/Transform.h"
#include "engine/render/DrawItem.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {

REGISTER(Tilemap)

glm::vec2 Tilemap::Size() const {
  size_t columns = 0;
  for (const std::string& row : _rows) columns = std::max(columns, row.size());
  return glm::vec2(columns, _rows.size());
}

Bounds Tilemap::WorldBounds() const {
  return Bounds::Around({0, 0, 0}, {Size() * _cell, 0}).Transformed(GetTransform().ToWorld());
}

void Tilemap::Collect(DrawList& list) {
  if (!_sprite) return;
  const glm::mat4& world = GetTransform().ToWorld();
  const glm::vec3 right = glm::vec3(world[0]) * -_cell, up = glm::vec3(world[1]) * _cell;  // as its beholder sees it
  const glm::vec3 corner = glm::vec3(world[3]) - right * (Size().x / 2) + up * (Size().y / 2);
  const size_t first = list.strips.size();
  for (size_t row = 0; row < _rows.size(); ++row)
    for (size_t column = 0; column < _rows[row].size(); ++column) {
      if (_rows[row][column] == ' ') continue;
      Strip strip;
      strip.to = corner + right * (float(column) + 0.5f) - up * float(row);
      strip.from = strip.to - up;
      strip.fromSide = strip.toSide = right / 2.f;
      strip.fromColor = strip.toColor = gpu::PackColor(_color);
      list.strips.push_back(strip);
    }
  DrawItem item = MakeItem(0, Material::Flat());
  item.texture = _sprite;
  list.AddStrips(std::move(item), first);
}

}  // namespace engine
