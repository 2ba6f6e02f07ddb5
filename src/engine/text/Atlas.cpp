#include "engine/text/Atlas.h"

namespace engine {

Atlas& Atlas::Pictures() {
  static Atlas& atlas = *new Atlas(Texture::Format::Color);
  return atlas;
}

Atlas& Atlas::Glyphs() {
  static Atlas& atlas = *new Atlas(Texture::Format::Alpha);
  return atlas;
}

std::optional<glm::ivec2> Atlas::Add(const glm::ivec2& size, std::span<const uint8_t> bytes) {
  const glm::ivec2 room = size + kGap;
  Shelf* best = nullptr;
  for (Shelf& shelf : _shelves) {
    const bool fits = room.y <= shelf.height && shelf.width + room.x <= kSize.x;
    // A low image on a high shelf wastes more than a shelf of its own.
    if (fits && room.y * 4 >= shelf.height * 3 && (!best || shelf.height < best->height)) best = &shelf;
  }
  if (!best) {
    const int y = _shelves.empty() ? kGap : _shelves.back().y + _shelves.back().height;
    if (y + room.y > kSize.y || kGap + room.x > kSize.x) return {};
    best = &_shelves.emplace_back(Shelf{y, room.y, kGap});
  }
  const glm::ivec2 corner(best->width, best->y);
  best->width += room.x;
  _texture.SetPart(corner, size, bytes);
  return corner;
}

}  // namespace engine
