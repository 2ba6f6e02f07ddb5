#pragma once
#include <future>

#include "engine/maths/Insets.h"
#include "engine/maths/Rect.h"
#include "engine/render/Texture.h"

namespace engine {

struct Quad;

/// A picture for canvases and for the world: an ".svg" or ".png" below the asset folders. Canvases show a drawing in
/// the size in which it is seen, always sharp.
class Sprite : public Texture {
  FIELDS(Sprite, Texture)
 public:
  explicit Sprite(std::filesystem::path file);

  /// What keeps its size when the picture is stretched, in its pixels: corners and edges of a frame.
  const Insets& Border() const { return _border; }

  /// Begins to unpack it in the background, for who will show it soon.
  void Prepare();
  /// Gives the memory that showing it took back. Nobody may show it any more; later it may be shown again.
  void Forget();

  /// All of it, fitted into the rectangle; `scale` is the number of the screen's pixels for a unit of the rectangle. At
  /// the first look it may take a few frames until it is seen: another thread draws it.
  Quad InRect(const Rect& rect, float scale);

 protected:
  std::vector<uint8_t> FirstBytes() const override;

 private:
  /// Where the atlas has it, drawn for about this many pixels.
  const glm::vec4& PartFor(const glm::vec2& pixels);

  struct Part {
    int step;  // of size
    uint32_t version;
    glm::vec4 place;
  };

  std::filesystem::path _file;
  bool _isDrawing;
  bool _isSharp = false;  // in every size
  Insets _border;
  mutable std::future<Pixels> _prepared;
  std::vector<Part> _parts;
};

}  // namespace engine
