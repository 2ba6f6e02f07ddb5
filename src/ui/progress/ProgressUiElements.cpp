#include "ui/progress/ProgressUiElements.h"

#include "core/utils/MathUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ImageProgressUiElement)
REGISTER(ColorProgressUiElement)
REGISTER(TextProgressUiElement)
REGISTER(GroupProgressUiElement)
REGISTER(AnchoredProgressUiElement)
REGISTER(XAnchoredProgressUiElement)

void ImageProgressUiElement::ApplyProgress(float progress) {
  if (Image* image = BindOwn(_progressImage)) image->SetFillAmount(progress);
}

void ColorProgressUiElement::ApplyProgress(float progress) {
  if (Graphic* graphic = BindOwn(_graphics)) graphic->SetColor(_gradient(progress));
}

void TextProgressUiElement::ApplyProgress(float progress) {
  if (TextUniversal* text = BindOwn(_progressText))
    text->SetText(_textFormat, MathUtils::RoundToInt(progress * 100, ValueRoundType::Round));
}

void GroupProgressUiElement::ApplyProgress(float progress) {
  for (const auto& element : _progress)
    if (element) element->ApplyProgress(progress);
}

RectTransform& AnchoredProgressUiElement::Point() const { return _point ? *_point : OwnRect(*this); }

void XAnchoredProgressUiElement::ApplyProgress(float progress) {
  Point().SetAnchoredPosition({Root().Size().x * progress, Point().AnchoredPosition().y});
}

}  // namespace game
