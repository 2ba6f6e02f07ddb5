#pragma once
#include <future>

#include "engine/render/Texture.h"

namespace engine {

/// One large texture that many small images share, so that a whole canvas is drawn with one call. Filled as needed.
/// It grows until it is as large as it may be; then it starts anew, and everybody asks for their images again.
class Atlas {
 public:
  /// All pictures of canvases; all letters, as distance fields.
  static Atlas& Pictures();
  static Atlas& Glyphs();

  explicit Atlas(Texture::Format format, int firstHeight = 1024) : _format(format), _firstHeight(firstHeight) {
    StartAnew();
  }

  /// Places an image with free pixels around it; gives its corner, in rows from the top. Raises the version when
  /// there is no more room.
  glm::ivec2 Add(const glm::ivec2& size, std::span<const uint8_t> bytes);
  /// The same for a picture that another thread still draws. Its place stays empty until then; with fixed clocks
  /// whoever reads the texture waits.
  glm::ivec2 Add(const glm::ivec2& size, std::future<Pixels> pixels);
  /// Gives the room of the image at this corner to others. Nobody may show it any more.
  void Remove(const glm::ivec2& corner);
  void Clear();
  /// Without the size to which it has grown.
  void StartAnew();
  /// Images of an older version are gone.
  uint32_t Version() const { return _version; }
  const Texture& GetTexture();

 private:
  static constexpr int kWidth = 2048, kLargestHeight = 8192, kGap = 2;

  /// A row of images of similar height.
  struct Shelf {
    int y, height, width = kGap;
    int images = 0;
  };
  struct Coming {
    glm::ivec2 corner, size;
    std::future<Pixels> pixels;
  };
  Shelf* FindShelf(const glm::ivec2& room);
  glm::ivec2 MakeRoom(const glm::ivec2& size);
  void SetWithEdge(const glm::ivec2& corner, const glm::ivec2& size, std::span<const uint8_t> bytes);
  /// To hold at least so many rows.
  void Grow(int least);
  int UsedHeight() const { return _shelves.empty() ? kGap : _shelves.back().y + _shelves.back().height; }
  std::unique_ptr<Texture> NewTexture() const;

  Texture::Format _format;
  int _firstHeight, _height = 0;
  std::unique_ptr<Texture> _texture;
  std::vector<Shelf> _shelves;
  std::vector<Coming> _coming;
  uint32_t _version = 0;
};

}  // namespace engine
