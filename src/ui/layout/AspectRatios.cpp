#include "ui/layout/AspectRatios.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(LayoutAspectRatioFitter)
REGISTER(AspectRatioAdjustableImplementation)
REGISTER(ScaleAspectRatioAdjustableImpl)
REGISTER(AspectRatioAdjustableUiComponent)

void LayoutAspectRatioFitter::OnFieldsSet() { OwnRect(*this); }

void LayoutAspectRatioFitter::OnEnabled() {
  _lastSizeDelta = OwnRect(*this).SizeDelta();
  _heard.Hear(Layout::CanvasesWillRender(), this, &LayoutAspectRatioFitter::OnCanvasesWillRender);
  _isDirty = true;
}

void LayoutAspectRatioFitter::OnDisabled() {
  _heard.End();
  _isDirty = false;
}

void LayoutAspectRatioFitter::OnRectChanged() {
  if (!IsRunning() || _isApplying) return;
  const glm::vec2 sizeDelta = OwnRect(*this).SizeDelta();
  const glm::vec2 change = glm::abs(sizeDelta - _lastSizeDelta);
  if (change.x != change.y) _isHeightLeading = change.y > change.x;
  _lastSizeDelta = sizeDelta;
  _isDirty = true;
}

void LayoutAspectRatioFitter::OnCanvasesWillRender() {
  if (!std::exchange(_isDirty, false)) return;
  RectTransform& rect = OwnRect(*this);
  const glm::vec2 size = rect.Size();
  if (size.x <= 0 || size.y <= 0) return;
  const glm::vec2 target = TargetSize(size);
  if (glm::all(glm::lessThan(glm::abs(target - size), 1e-5f * glm::max(target, size)))) return;
  _isApplying = true;
  rect.SetSize(target);
  _lastSizeDelta = rect.SizeDelta();
  _isApplying = false;
}

glm::vec2 LayoutAspectRatioFitter::TargetSize(const glm::vec2& size) const {
  const float ratio = _aspectRatio.x / _aspectRatio.y;
  const bool byHeight = _sizingMode == SizingMode::KeepHeight ||
                        (_sizingMode == SizingMode::FitInside && ratio < size.x / size.y) ||
                        (_sizingMode == SizingMode::Auto && _isHeightLeading);
  return byHeight ? glm::vec2(size.y * ratio, size.y) : glm::vec2(size.x, size.x / ratio);
}

void AspectRatioAdjustableUiComponent::OnCreated() {
  for (const AspectRatioSettings& one : _settings) {
    if (std::abs(one.AspectRatio - ScreenUtils::AspectRatio()) > one.Accuracy) continue;
    for (const auto& implementation : one.Implementations) implementation->Apply();
    return;
  }
}

}  // namespace game
