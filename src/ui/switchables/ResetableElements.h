#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"

namespace engine {
class Image;
}

namespace game {

/// Puts one thing back to how it was made, after animations have played with it.
class ResetableElementBase : public Object {
  FIELDS(ResetableElementBase, Object)
 public:
  virtual void Reset() = 0;
};

class ColorResetableElement : public ResetableElementBase {
  FIELDS(ColorResetableElement, ResetableElementBase, _color)
 protected:
  Color _color;
};

class ImageColorResetableElement : public ColorResetableElement {
  FIELDS(ImageColorResetableElement, ColorResetableElement, _image)
 public:
  void Reset() override;

 private:
  Ref<Image> _image;
};

class ScaleResetableElement : public ResetableElementBase {
  FIELDS(ScaleResetableElement, ResetableElementBase, _scale, _transform)
 public:
  void Reset() override;

 private:
  glm::vec3 _scale{1};
  Ref<Transform> _transform;
};

}  // namespace game
