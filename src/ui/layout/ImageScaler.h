#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

/// Gives a picture's rectangle the picture's proportions, from its width or its height.
class ImageScaler : public Component, public IScreenComponent {
  FIELDS(ImageScaler, Component, _image, _uiRect, _scaleType)
 public:
  enum class ScaleType : int32_t { Width = 0, Height = 1 };

  void Refresh();
  void OnRectChanged() override;

 protected:
  void Create() override { Refresh(); }
  virtual glm::vec2 DefaultSize() const;
  RectTransform& Rectangle() const;

 private:
  // Its own object's, when unset.
  Ref<Image> _image;
  Ref<RectTransform> _uiRect;
  ScaleType _scaleType = ScaleType::Width;
  bool _isApplying = false;
};
ENUM(ImageScaler::ScaleType, Width, Height)

/// As wide or as high as the screen.
class ScreenSizeImageScaler : public ImageScaler {
  FIELDS(ScreenSizeImageScaler, ImageScaler)
 protected:
  glm::vec2 DefaultSize() const override;
};

}  // namespace game
