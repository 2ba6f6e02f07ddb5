#include "engine/text/Atlas.h"

#include "engine/loop/LongFrames.h"
#include "engine/loop/Time.h"
#include "engine/render/Picture.h"

namespace engine {

Atlas& Atlas::Pictures() {
  // Growing takes long: it begins with room for an evening's pictures, which are as large as the screen asks.
  const glm::ivec2 screen = Picture::Size();
  static Atlas& atlas =
      *new Atlas(Texture::Format::Color, std::clamp((screen.x + screen.y) * 2 + 100, 1024, kLargestHeight));
  return atlas;
}

Atlas& Atlas::Glyphs() {
  static Atlas& atlas = *new Atlas(Texture::Format::Alpha);
  return atlas;
}

void Atlas::Clear() {
  ++_version;
  _shelves.clear();
  _coming.clear();
  _texture = NewTexture();
}

void Atlas::Grow(int least) {
  if (_height >= least) return;
  const LongFrames::Watch watch("growing the texture of canvases");
  while (_height < least) _height = std::min(_height + _height / 2, kLargestHeight);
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
  _height = _firstHeight;
  Clear();
}

Atlas::Shelf* Atlas::FindShelf(const glm::ivec2& room) {
  Shelf* best = nullptr;
  for (Shelf& shelf : _shelves) {
    const bool fits = room.y <= shelf.height && shelf.width + room.x <= kWidth;
    // A low image on a high shelf wastes more than a shelf of its own. An empty one can be divided.
    const bool suits = room.y * 4 >= shelf.height * 3 || shelf.images == 0;
    if (fits && suits && (!best || shelf.height < best->height)) best = &shelf;
  }
  if (best && best->images == 0 && best->height > room.y) {
    const Shelf rest{best->y + room.y, best->height - room.y};
    best->height = room.y;
    best = &*std::prev(_shelves.insert(_shelves.begin() + (best - _shelves.data()) + 1, rest));
  }
  if (best) return best;
  if (UsedHeight() + room.y > _height) return nullptr;
  return &_shelves.emplace_back(Shelf{UsedHeight(), room.y});
}

glm::ivec2 Atlas::MakeRoom(const glm::ivec2& size) {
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
  ++shelf->images;
  return corner;
}

glm::ivec2 Atlas::Add(const glm::ivec2& size, std::span<const uint8_t> bytes) {
  const glm::ivec2 corner = MakeRoom(size);
  SetWithEdge(corner, size, bytes);
  return corner;
}

glm::ivec2 Atlas::Add(const glm::ivec2& size, std::future<Pixels> pixels) {
  const glm::ivec2 corner = MakeRoom(size);
  const std::vector<uint8_t> nothing(size_t(size.x + 2) * size_t(size.y + 2) * 4);
  _texture->SetPart(corner - 1, size + 2, nothing);  // instead of a removed image
  _coming.push_back({corner, size, std::move(pixels)});
  return corner;
}

const Texture& Atlas::GetTexture() {
  std::erase_if(_coming, [&](Coming& one) {
    if (!Time::IsFixed() && one.pixels.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    SetWithEdge(one.corner, one.size, one.pixels.get().rgba);
    return true;
  });
  return *_texture;
}

void Atlas::Remove(const glm::ivec2& corner) {
  std::erase_if(_coming, [&](const Coming& one) { return one.corner == corner; });
  const auto shelf = std::ranges::find(_shelves, corner.y, &Shelf::y);
  if (shelf != _shelves.end() && --shelf->images == 0) shelf->width = kGap;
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
