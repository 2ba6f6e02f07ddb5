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

void Atlas::Clear() {
  ++_version;
  _shelves.clear();
  _texture = NewTexture();
}

void Atlas::Grow(int least) {
  if (_height >= least) return;
  while (_height < least) _height *= 2;
  std::unique_ptr<Texture> larger = NewTexture();
  larger->TakeOver(*_texture);
  _texture = std::move(larger);
}

std::unique_ptr<Texture> Atlas::NewTexture() const {
  auto texture = std::make_unique<Texture>(glm::ivec2(kWidth, _height), _format);
  Object::Lasting(*texture);
  return texture;
}

void Atlas::StartAnew() {
  _height = kFirstHeight;
  Clear();
}

Atlas::Shelf* Atlas::FindShelf(const glm::ivec2& room) {
  Shelf* best = nullptr;
  for (Shelf& shelf : _shelves) {
    const bool fits = room.y <= shelf.height && shelf.width + room.x <= kWidth;
    // A low image on a high shelf wastes more than a shelf of its own.
    if (fits && room.y * 4 >= shelf.height * 3 && (!best || shelf.height < best->height)) best = &shelf;
  }
  if (best) return best;
  if (UsedHeight() + room.y > _height) return nullptr;
  return &_shelves.emplace_back(Shelf{UsedHeight(), room.y, kGap});
}

glm::ivec2 Atlas::Add(const glm::ivec2& size, std::span<const uint8_t> bytes) {
  const glm::ivec2 room = size + kGap;
  if (room.x + kGap > kWidth || room.y + kGap > kLargestHeight)
    throw std::length_error(fmt::format("a picture of {} x {} pixels is too large for a canvas", size.x, size.y));
  Shelf* shelf = FindShelf(room);
  if (!shelf) {
    if (UsedHeight() + room.y > kLargestHeight) Clear();
    Grow(UsedHeight() + room.y);
    shelf = FindShelf(room);
  }
  const glm::ivec2 corner(shelf->width, shelf->y);
  shelf->width += room.x;
  SetWithEdge(corner, size, bytes);
  return corner;
}

// What is next to an image shows at its smoothed edges.
void Atlas::SetWithEdge(const glm::ivec2& corner, const glm::ivec2& size, std::span<const uint8_t> bytes) {
  const size_t pixel = _format == Texture::Format::Color ? 4 : 1;
  const size_t row = size_t(size.x) * pixel, wideRow = row + 2 * pixel;
  std::vector<uint8_t> wide(wideRow * size_t(size.y + 2));
  for (size_t y = 0; y < size_t(size.y); ++y)
    std::ranges::copy(bytes.subspan(y * row, row), &wide[(y + 1) * wideRow + pixel]);
  _texture->SetPart(corner - 1, size + 2, wide);
}

}  // namespace engine
