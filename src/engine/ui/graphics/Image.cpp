#include "engine/ui/graphics/Image.h"

#include "engine/render/Texture.h"
#include "engine/text/Quads.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(Image)

void Image::SetSprite(Texture* sprite) {
  if (sprite == _sprite.Get()) return;
  _sprite = sprite;
  Redraw();
  Layout::MarkForRebuild(Rectangle());
}

void Image::SetType(ImageType type) {
  if (std::exchange(_type, type) != type) Redraw();
}

void Image::SetPixelsPerUnitMultiplier(float multiplier) {
  if (std::exchange(_pixelsPerUnitMultiplier, multiplier) != multiplier) Redraw();
}

void Image::SetFillAmount(float amount) {
  amount = std::clamp(amount, 0.f, 1.f);
  if (std::exchange(_fillAmount, amount) != amount) Redraw();
}

glm::vec2 Image::SpriteSize() const { return _sprite ? glm::vec2(_sprite->Size()) : glm::vec2(0); }

void Image::SetNativeSize() {
  if (_sprite) Rectangle().SetSize(SpriteSize());
}

glm::vec2 Image::PreferredSize() const {
  if (!_sprite) return glm::vec2(-1);
  return _type == ImageType::Sliced ? _slices.Sum() / std::max(_pixelsPerUnitMultiplier, 1e-3f) : SpriteSize();
}

Rect Image::FilledRect() const {
  const Rect rect = Rectangle().LocalRect();
  if (_type != ImageType::Filled) return rect;
  glm::vec2 min = rect.Min(), max = rect.Max();
  switch (_fillFrom) {
    case FillFrom::Left:
      max.x = min.x + rect.width * _fillAmount;
      break;
    case FillFrom::Right:
      min.x = max.x - rect.width * _fillAmount;
      break;
    case FillFrom::Bottom:
      max.y = min.y + rect.height * _fillAmount;
      break;
    case FillFrom::Top:
      min.y = max.y - rect.height * _fillAmount;
      break;
  }
  return Rect::Between(min, max);
}

void Image::Draw(std::vector<Quad>& quads) {
  Quad& quad = quads.emplace_back();
  quad.SetRect(FilledRect());
  quad.SetColor(GetColor());
}

}  // namespace engine
