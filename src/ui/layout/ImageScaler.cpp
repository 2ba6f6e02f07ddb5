#include "ui/layout/ImageScaler.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(ImageScaler)
REGISTER(ScreenSizeImageScaler)

RectTransform& ImageScaler::Rectangle() const { return _uiRect ? *_uiRect : OwnRect(*this); }
glm::vec2 ImageScaler::DefaultSize() const { return Rectangle().Size(); }
glm::vec2 ScreenSizeImageScaler::DefaultSize() const { return ScreenUtils::CanvasSize(); }

void ImageScaler::OnRectChanged() {
  if (IsRunning()) Refresh();
}

void ImageScaler::Refresh() {
  BindOwn(_image);
  const glm::vec2 sprite = _image ? _image->SpriteSize() : glm::vec2(0);
  if (_isApplying || sprite.x <= 0 || sprite.y <= 0) return;
  _isApplying = true;  // the new size is told, too
  const int axis = _scaleType == ScaleType::Width ? 0 : 1;
  // Not by the difference to the anchored part: that would grow with each refresh of a stretched rectangle.
  Rectangle().SetSize(sprite * (DefaultSize()[axis] / sprite[axis]));
  _isApplying = false;
}

}  // namespace game
