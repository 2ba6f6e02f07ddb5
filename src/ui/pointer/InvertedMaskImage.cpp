#include "ui/pointer/InvertedMaskImage.h"

#include "engine/text/Quads.h"
#include "engine/ui/Placement.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(InvertedMaskImage)

Rect InvertedMaskImage::Hole() const {
  if (!_maskTransform) return {};
  return Placement(GetTransform().ToLocal() * _maskTransform->ToWorld()).Around(_maskTransform->LocalRect());
}

void InvertedMaskImage::Draw(std::vector<Quad>& quads) {
  _shown = Hole();
  const size_t first = quads.size();
  Image::Draw(quads);
  if (_shown.width <= 0 || _shown.height <= 0) return;
  const std::vector<Quad> whole(quads.begin() + std::ptrdiff_t(first), quads.end());
  quads.resize(first);
  const Rect rect = Rectangle().LocalRect();
  const glm::vec2 low = rect.Min(), high = rect.Max(), min = glm::clamp(_shown.Min(), low, high),
                  max = glm::clamp(_shown.Max(), low, high);
  // To the left and the right of the hole, below and above it.
  for (const Rect& part :
       {Rect::Between(low, {min.x, high.y}), Rect::Between({max.x, low.y}, high),
        Rect::Between({min.x, low.y}, {max.x, min.y}), Rect::Between({min.x, max.y}, {max.x, high.y})})
    for (const Quad& quad : whole)
      if (part.width > 0 && part.height > 0) quads.emplace_back(quad).CutTo(part);
}

// The hole may move with the layout, so it is looked at right before drawing.
void InvertedMaskImage::OnEnabled() {
  Image::OnEnabled();
  _heard.Hear(Layout::CanvasesWillRender(), this, &InvertedMaskImage::Follow);
}
void InvertedMaskImage::OnDisabled() {
  Image::OnDisabled();
  _heard.End();
}
void InvertedMaskImage::Follow() {
  if (Hole() != _shown) Redraw();
}

}  // namespace game
