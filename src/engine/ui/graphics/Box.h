#pragma once
#include "engine/ui/graphics/Image.h"

namespace engine {

/// A soft dark twin below a box, or a glow around it.
struct Shadow {
  VALUE(Shadow, color, offset, soft, grow)
  Color color{0, 0, 0, 0};
  glm::vec2 offset{0, -6};
  float soft = 12;
  float grow = 0;
};

/// A rounded rectangle with all that makes it look like a thing to touch: colours that change from top to bottom, a
/// border, a darker side below its face, gloss and a shadow. Sharp at every size.
class Box : public Image {
  FIELDS(Box, Image, _bottomColor, _radius, _border, _borderColor, _depth, _depthColor, _gloss, _shadow)
 public:
  /// Fades into this from the top's colour; fully transparent means the same colour everywhere.
  void SetBottomColor(const Color& color) { Set(_bottomColor, color); }
  float Radius() const { return _radius; }
  void SetRadius(float radius) { Set(_radius, radius); }

  void Draw(std::vector<Quad>& quads) override;

 private:
  template <class T>
  void Set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Redraw();
  }

  Color _bottomColor{0, 0, 0, 0};
  float _radius = 0;
  float _border = 0;
  Color _borderColor{0, 0, 0};
  float _depth = 0;  // how far the side below the face is seen
  Color _depthColor{0, 0, 0};
  float _gloss = 0;  // of the upper half
  Shadow _shadow;
};

}  // namespace engine
