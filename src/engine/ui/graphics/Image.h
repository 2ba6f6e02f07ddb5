#pragma once
#include "engine/maths/Rect.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

class Sprite;
struct Quad;

enum class ImageType : uint8_t {
  Simple,
  Sliced,  // the sprite's border keeps its size, the rest is stretched
  Filled,  // only a part is shown, as of a bar that grows
};
ENUM(ImageType, Simple, Sliced, Filled)

enum class FillFrom : uint8_t { Left, Right, Bottom, Top };
ENUM(FillFrom, Left, Right, Bottom, Top)
inline FillFrom Mirrored(FillFrom side) {
  return side == FillFrom::Left ? FillFrom::Right : side == FillFrom::Right ? FillFrom::Left : side;
}

/// A picture in its rectangle; without one, a plain area.
class Image : public Graphic, public ILayoutElement {
  FIELDS(Image, Graphic, _sprite, _type, _pixelsPerUnitMultiplier, _keepsAspect, _fillFrom, _fillAmount)
 public:
  engine::Sprite* Sprite() const { return _sprite; }
  void SetSprite(engine::Sprite* sprite);
  /// Of the picture; zero without one.
  glm::vec2 SpriteSize() const;
  /// As large as the picture's own pixels.
  void SetNativeSize();
  ImageType Type() const { return _type; }
  /// Higher values make the corners of a sliced picture smaller.
  void SetPixelsPerUnitMultiplier(float multiplier);
  /// Kept between 0 and 1.
  float FillAmount() const { return _fillAmount; }
  void SetFillAmount(float amount);
  engine::FillFrom FillFrom() const { return _fillFrom; }
  void SetFillFrom(engine::FillFrom side);
  /// The part of its rectangle that is shown, in its own space.
  Rect FilledRect() const;

  float PreferredWidth() const override { return PreferredSize().x; }
  float PreferredHeight() const override { return PreferredSize().y; }

  void Draw(std::vector<Quad>& quads) override;

 private:
  glm::vec2 PreferredSize() const;
  Rect PictureRect() const;
  void DrawSliced(std::vector<Quad>& quads, float scale) const;

  Ref<engine::Sprite> _sprite;
  ImageType _type = ImageType::Simple;
  float _pixelsPerUnitMultiplier = 1;
  bool _keepsAspect = false;
  engine::FillFrom _fillFrom = engine::FillFrom::Left;
  float _fillAmount = 1;
};

}  // namespace engine
