#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"

namespace engine {

namespace gpu {
class VertexBuffer;
}

/// A colour of 8 bits a channel, as the GPU reads it.
struct ByteColor {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  ByteColor() = default;
  ByteColor(const Color& color);
};

/// One flat thing on a canvas: a picture, a letter, a box. Made in the space of whoever shows it, where x runs right
/// and y up, then placed on the canvas. Lengths stay in the units that it was made in, so that what is stretched or
/// turned keeps its corners and lines.
struct Quad {
  enum class Shape : uint8_t {
    Picture,  // a part of the picture atlas
    Glyph,    // a letter's distance field from the glyph atlas
    Box,      // rounded, with a border inside its edge; softened, a shadow or a glow
    Hole,     // all but a rounded hole, with a ring of light around the hole
    Cut,      // all but a part of the picture atlas
  };

  // Where (0, 0) and the axes of its maker go on the canvas.
  glm::vec2 origin{0}, right{1, 0}, up{0, 1};
  // In the maker's space.
  glm::vec2 center{0}, half{0};

  Rect clip{-1e9f, -1e9f, 2e9f, 2e9f};  // on the canvas; nothing outside is drawn
  glm::vec4 part{0};  // what the atlas gives, in pixels: its left, bottom, right, top; a hole's center and half size

  /// Mixed between the corners: lower left, upper left, upper right, lower right.
  std::array<ByteColor, 4> colors;
  ByteColor edge;  // of a box's border and a hole's ring

  float radius = 0;  // of rounded corners; of a glyph, how far its field reaches
  float border = 0;  // width of a box's border and a hole's ring
  float soft = 0;    // over which an edge fades, to both sides
  float grow = 0;    // widens a glyph: outlines

  float opacity = 1;
  float gray = 0;   // 1 takes all colour away: locked things
  float flash = 0;  // 1 is all white
  Shape shape = Shape::Box;

  void SetColor(const Color& color) { colors.fill(color); }
  void SetColors(const Color& top, const Color& bottom) { colors = {bottom, top, top, bottom}; }
  void SetRect(const Rect& rect) {
    center = rect.Center();
    half = rect.Size() / 2.f;
  }
  /// Leaves of a picture only what lies in the rectangle.
  void CutTo(const Rect& rect);
  /// Turns a picture inside out: what the rectangle has left when it is cut out of it.
  void CutOutOf(const Rect& rect);
};

/// Quads kept by the GPU and drawn in their order until they are replaced.
class QuadBatch {
 public:
  QuadBatch();
  ~QuadBatch();

  void Set(std::span<const Quad> quads);
  size_t Count() const { return _shapes.size(); }
  /// With state for mixing by opacity, depths left alone. `view` takes the canvas to the viewport, -1 to 1.
  void Draw(const glm::mat4& view) const { Draw(view, 0, Count()); }
  /// Only some of them, where something else stands between: a figure inside a menu.
  void Draw(const glm::mat4& view, size_t first, size_t count) const;

 private:
  std::unique_ptr<gpu::VertexBuffer> _buffer;
  std::vector<Quad::Shape> _shapes;
};

}  // namespace engine
