/*
 * Writes stored values back to their targets, a colour to an image and a scale to a transform;
 * unset targets are skipped.
 */
#include "ui/switchables/ResetableElements.h"

#include "engine/ui/graphics/Image.h"

namespace game {

REGISTER(ResetableElementBase)
REGISTER(ColorResetableElement)
REGISTER(ImageColorResetableElement)
REGISTER(ScaleResetableElement)

void ImageColorResetableElement::Reset() {
  if (_image) _image->SetColor(_color);
}
void ScaleResetableElement::Reset() {
  if (_transform) _transform->SetLocalScale(_scale);
}

}  // namespace game
