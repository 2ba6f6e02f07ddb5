/*
 * Turns a progress value into an image's fill amount, or hands it on to a list of other elements.
 */
#include "ui/ProgressUiElement.h"

#include "engine/ui/graphics/Image.h"

namespace game {

REGISTER(ProgressUiElementBase)
REGISTER(ImageProgressUiElement)
REGISTER(GroupProgressUiElement)

void ImageProgressUiElement::ApplyProgress(float progress) {
  // Looked up when first needed, then kept; without an image nothing is shown.
  if (!_progressImage) _progressImage = Owner().Get<Image>();
  if (_progressImage) _progressImage->SetFillAmount(progress);
}

void GroupProgressUiElement::ApplyProgress(float progress) {
  for (const auto& element : _progress)
    if (element) element->ApplyProgress(progress);
}

}  // namespace game
