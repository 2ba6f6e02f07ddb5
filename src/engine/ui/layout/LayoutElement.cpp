#include "engine/ui/layout/LayoutElement.h"

#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(LayoutElement)

void LayoutElement::Set(float& value, float newValue) {
  if (std::exchange(value, newValue) != newValue) Mark();
}

void LayoutElement::Mark() {
  if (RectTransform* rect = RectOf(Owner())) Layout::MarkForRebuild(*rect);
}

REGISTER(ContentSizeFitter)

void ContentSizeFitter::SetFit(FitMode horizontal, FitMode vertical) {
  if (horizontal == _horizontal && vertical == _vertical) return;
  _horizontal = horizontal;
  _vertical = vertical;
  if (IsRunning()) OnRectChanged();
}

void ContentSizeFitter::Fit(int axis, FitMode mode) {
  RectTransform* rect = RectOf(Owner());
  if (!rect || mode == FitMode::Unconstrained) return;
  rect->SetSize(axis, mode == FitMode::MinSize ? Layout::MinSize(*rect, axis) : Layout::PreferredSize(*rect, axis));
}

void ContentSizeFitter::OnEnabled() { OnRectChanged(); }

void ContentSizeFitter::OnDisabled() { OnRectChanged(); }

void ContentSizeFitter::OnRectChanged() {
  if (RectTransform* rect = RectOf(Owner())) Layout::MarkForRebuild(*rect);
}

}  // namespace engine
