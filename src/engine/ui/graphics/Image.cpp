/*
 * Turns a sprite, or a plain area without one, into quads for the canvas. The type decides the
 * way: a sliced picture becomes up to nine cells, the others one quad that is cut to the filled
 * part. Setters ask for a new drawing when a value really changes, and a new sprite also asks for
 * a new layout, as the preferred size comes from it.
 */
#include "engine/ui/graphics/Image.h"

#include "engine/text/Quads.h"
#include "engine/text/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(Image)

void Image::SetSprite(engine::Sprite* sprite) {
  if (sprite == _sprite.Get()) return;
  _sprite = sprite;
  Redraw();
  Layout::MarkForRebuild(Rectangle());
}

void Image::SetPixelsPerUnitMultiplier(float multiplier) {
  // The exchange stores the new value and returns the old one, so setting the same value again
  // costs no drawing.
  if (std::exchange(_pixelsPerUnitMultiplier, multiplier) != multiplier) Redraw();
}

void Image::SetFillAmount(float amount) {
  amount = std::clamp(amount, 0.f, 1.f);
  if (std::exchange(_fillAmount, amount) != amount) Redraw();
}

void Image::SetFillFrom(engine::FillFrom side) {
  if (std::exchange(_fillFrom, side) != side) Redraw();
}

glm::vec2 Image::SpriteSize() const { return _sprite ? glm::vec2(_sprite->Size()) : glm::vec2(0); }

void Image::SetNativeSize() {
  if (_sprite) Rectangle().SetSize(SpriteSize());
}

glm::vec2 Image::PreferredSize() const {
  if (!_sprite) return glm::vec2(-1);
  // A sliced picture needs room just for its borders, since its middle can stretch: borders of 10
  // and 10 pixels with a multiplier of 2 ask for 10.
  return _type == ImageType::Sliced ? _sprite->Border().Sum() / std::max(_pixelsPerUnitMultiplier, 1e-3f)
                                    : SpriteSize();
}

Rect Image::FilledRect() const {
  const Rect rect = Rectangle().LocalRect();
  // Types other than Filled ignore the fill amount and show the whole rectangle.
  if (_type != ImageType::Filled) return rect;
  glm::vec2 min = rect.Min(), max = rect.Max();
  switch (_fillFrom) {
    case engine::FillFrom::Left:
      max.x = min.x + rect.width * _fillAmount;
      break;
    case engine::FillFrom::Right:
      // The named side stays fixed and the opposite one moves: 200 wide, filled to 0.25 from the
      // right, keeps the last 50.
      min.x = max.x - rect.width * _fillAmount;
      break;
    case engine::FillFrom::Bottom:
      max.y = min.y + rect.height * _fillAmount;
      break;
    case engine::FillFrom::Top:
      min.y = max.y - rect.height * _fillAmount;
      break;
  }
  return Rect::Between(min, max);
}

void Image::Draw(std::vector<Quad>& quads) {
  // The list may already hold quads of others; the colour at the end goes to those added from here
  // on.
  const size_t first = quads.size();
  if (!_sprite) {
    quads.emplace_back().SetRect(FilledRect());
  } else {
    const Canvas* canvas = Canvas::Of(Owner());
    const float scale = canvas ? canvas->Root().ScaleFactor() : 1;
    if (_type == ImageType::Sliced) {
      DrawSliced(quads, scale);
    } else {
      // The picture is laid out in its full place first and cut afterwards, so filling uncovers it
      // instead of squeezing it.
      Quad& quad = quads.emplace_back(_sprite->InRect(PictureRect(), scale));
      quad.CutTo(FilledRect());
    }
  }
  for (size_t i = first; i < quads.size(); ++i) quads[i].SetColor(GetColor());
}

/// The largest place in its rectangle that has the picture's own shape, when that is to be kept.
Rect Image::PictureRect() const {
  const Rect rect = Rectangle().LocalRect();
  if (!_keepsAspect || rect.width <= 0 || rect.height <= 0) return rect;
  const glm::vec2 own = SpriteSize();
  // The tighter direction sets the scale: a picture of 50 by 50 in 200 by 100 is doubled to 100 by
  // 100 and centred.
  const glm::vec2 half = own * std::min(rect.width / own.x, rect.height / own.y) / 2.f;
  return Rect::Between(rect.Center() - half, rect.Center() + half);
}

void Image::DrawSliced(std::vector<Quad>& quads, float scale) const {
  const Rect rect = Rectangle().LocalRect();
  const glm::vec2 own = SpriteSize();
  const Insets& border = _sprite->Border();
  const float unit = 1 / std::max(_pixelsPerUnitMultiplier, 1e-3f);  // that a pixel of the picture takes
  // In a rectangle that is too small for them, the corners shrink.
  const glm::vec2 room = glm::min(rect.Size() / glm::max(border.Sum() * unit, glm::vec2(1e-3f)), glm::vec2(1)) * unit;
  const Quad whole = _sprite->InRect({0, 0, own.x * unit, own.y * unit}, scale);

  const std::array<glm::vec2, 4> corners{rect.Min(), rect.Min() + border.Low() * room,
                                         rect.Max() - border.High() * room, rect.Max()};
  // The same four cuts as shares of the picture: a border of 10 in a picture 40 wide ends at 0.25.
  // They do not depend on the rectangle, so shrunk corners still show their whole border.
  const std::array<glm::vec2, 4> shares{glm::vec2(0), border.Low() / own, 1.f - border.High() / own, glm::vec2(1)};
  const glm::vec2 from(whole.part), to(whole.part.z, whole.part.w);
  for (size_t y = 0; y < 3; ++y) {
    for (size_t x = 0; x < 3; ++x) {
      const Rect cell = Rect::Between({corners[x].x, corners[y].y}, {corners[x + 1].x, corners[y + 1].y});
      // Cells without area, as for a missing border or a middle with no room left, add no quad.
      if (cell.width <= 0 || cell.height <= 0) continue;
      Quad& quad = quads.emplace_back(whole);
      quad.SetRect(cell);
      quad.part = {glm::mix(from, to, glm::vec2(shares[x].x, shares[y].y)),
                   glm::mix(from, to, glm::vec2(shares[x + 1].x, shares[y + 1].y))};
    }
  }
}

}  // namespace engine
