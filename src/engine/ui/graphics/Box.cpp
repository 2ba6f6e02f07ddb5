/*
 * Builds a box from up to four quads laid over each other: shadow, body, raised face and gloss.
 * Later quads cover earlier ones, so the order of the add calls is the order of the layers.
 */
#include "engine/ui/graphics/Box.h"

#include "engine/text/Quads.h"

namespace engine {

REGISTER(Box)

void Box::Draw(std::vector<Quad>& quads) {
  const Rect rect = FilledRect();
  if (rect.width <= 0 || rect.height <= 0) return;
  const auto add = [&](const glm::vec2& min, const glm::vec2& max, float radius) -> Quad& {
    Quad& quad = quads.emplace_back();
    quad.shape = Quad::Shape::Box;
    quad.SetRect(Rect::Between(min, glm::max(min, max)));
    // A radius cannot pass half the shorter side: 30 on a box of 100 by 40 becomes 20.
    quad.radius = std::clamp(radius, 0.f, std::min(quad.half.x, quad.half.y));
    return quad;
  };
  const glm::vec2 min = rect.Min(), max = rect.Max();
  if (_shadow.color.a > 0) {
    Quad& shadow =
        add(min + _shadow.offset - _shadow.grow, max + _shadow.offset + _shadow.grow, _radius + _shadow.grow);
    shadow.SetColor(_shadow.color);
    shadow.soft = _shadow.soft;
  }

  const Color& top = GetColor();
  const Color& bottom = _bottomColor.a > 0 ? _bottomColor : top;
  // This reference holds until the next add, which may move the vector's memory; the body must be
  // finished before the face is added.
  Quad& body = add(min, max, _radius);
  body.border = _border;
  body.edge = _borderColor;
  glm::vec2 faceMin = min + _border, faceMax = max - _border;
  const float faceRadius = std::max(_radius - _border, 0.f);
  if (_depth > 0) {
    body.SetColor(_depthColor);
    // Y points up, so this lifts the lower end of the face and lets the body show below it as the
    // side.
    faceMin.y += _depth;
    add(faceMin, faceMax, faceRadius).SetColors(top, bottom);
  } else {
    body.SetColors(top, bottom);
  }
  if (_gloss > 0) {
    const float inset = std::min(faceRadius * 0.3f, (faceMax.y - faceMin.y) * 0.08f);
    Quad& gloss = add({faceMin.x + inset, glm::mix(faceMin.y, faceMax.y, 0.52f)}, faceMax - inset, faceRadius - inset);
    gloss.SetColors({1, 1, 1, _gloss}, {1, 1, 1, _gloss * 0.35f});
  }
}

}  // namespace engine
