#pragma once
#include "engine/render/Texture.h"

namespace engine {

/// One large texture that many small images share, so that a whole canvas is drawn with one call. Filled as needed;
/// what stands in it stays where it is.
class Atlas {
 public:
  explicit Atlas(Texture::Format format) : _texture(kSize, format) {}

  /// All pictures of canvases; all letters, as distance fields.
  static Atlas& Pictures();
  static Atlas& Glyphs();

  /// A place with free pixels around it; its lower corner in rows from the top. Nothing when all is full.
  std::optional<glm::ivec2> Add(const glm::ivec2& size, std::span<const uint8_t> bytes);
  const Texture& GetTexture() const { return _texture; }

 private:
  static constexpr glm::ivec2 kSize{2048, 2048};
  static constexpr int kGap = 2;

  /// A row of images of similar height.
  struct Shelf {
    int y, height, width;
  };

  Texture _texture;
  std::vector<Shelf> _shelves;
};

}  // namespace engine
