#pragma once
#include "engine/render/Texture.h"

namespace engine {

/// One large texture that many small images share, so that a whole canvas is drawn with one call. Filled as needed.
/// It grows until it is as large as it may be; then it starts anew, and everybody asks for their images again.
class Atlas {
 public:
  /// All pictures of canvases; all letters, as distance fields.
  static Atlas& Pictures();
  static Atlas& Glyphs();

  explicit Atlas(Texture::Format format) : _format(format) { Clear(); }

  /// Places an image with free pixels around it; gives its corner, in rows from the top. Raises the version when
  /// there is no more room.
  glm::ivec2 Add(const glm::ivec2& size, std::span<const uint8_t> bytes);
  void Clear();
  /// Without the size to which it has grown.
  void StartAnew();
  /// Images of an older version are gone.
  uint32_t Version() const { return _version; }
  const Texture& GetTexture() const { return *_texture; }

 private:
  static constexpr int kWidth = 2048, kLargestHeight = 8192, kGap = 2;

  /// A row of images of similar height.
  struct Shelf {
    int y, height, width;
  };
  Shelf* FindShelf(const glm::ivec2& room);
  void SetWithEdge(const glm::ivec2& corner, const glm::ivec2& size, std::span<const uint8_t> bytes);
  /// To hold at least so many rows.
  void Grow(int least);
  int UsedHeight() const { return _shelves.empty() ? kGap : _shelves.back().y + _shelves.back().height; }
  std::unique_ptr<Texture> NewTexture() const;

  Texture::Format _format;
  static constexpr int kFirstHeight = 1024;
  int _height = kFirstHeight;
  std::unique_ptr<Texture> _texture;
  std::vector<Shelf> _shelves;
  uint32_t _version = 0;
};

}  // namespace engine
