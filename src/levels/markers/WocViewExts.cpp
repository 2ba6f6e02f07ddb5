#include "levels/markers/WocViewExts.h"

#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ClampingViewExt)
REGISTER(ArrowWocViewExt)
REGISTER(OffscreenWocViewExt)

void ClampingViewExt::RefreshPositionImpl(RefreshPositionData& data) {
  glm::vec3& position = data.ResultScreenPosition;
  if (_clampType == ClampType::Rect) {
    const Bounds& bounds = View().PositionBounds();
    position = {glm::clamp(glm::vec2(position), glm::vec2(bounds.min), glm::vec2(bounds.max)), 0};
  } else if (_clampType == ClampType::Screen) {
    const glm::vec2 border(View().BorderSize());
    const glm::vec2 size = View().OffscreenBounds().Size();
    position = {glm::clamp(glm::vec2(position), border, glm::max(border, size - border)), 0};
  }
}

void ArrowWocViewExt::RefreshPositionImpl(RefreshPositionData& data) {
  if (!_arrowPoint) return;
  const glm::vec3 way = data.SourceScreenPosition - data.ResultScreenPosition;
  const float angle = glm::degrees(std::atan2(way.y, way.x));
  _arrowPoint->SetLocalAngles({0, 0, angle < 0 ? angle + 360 : angle});
}

// ---- Out of sight

void OffscreenWocViewExt::CreateImpl() {
  _offscreenShowHideAnimation.Create();
  if (_offscreenIdleAnimation) _offscreenIdleAnimation->Create();
}
void OffscreenWocViewExt::InitializeImpl() {
  _heard.Hear(IsOffscreen.OnValueChangedEvent, this, &OffscreenWocViewExt::OffscreenChanged);
}
void OffscreenWocViewExt::DisposeImpl() {
  _offscreenShowHideAnimation.Close();
  if (_offscreenIdleAnimation) _offscreenIdleAnimation->Close();
}

void OffscreenWocViewExt::RefreshPositionImpl(RefreshPositionData& data) {
  const Bounds& bounds = View().OffscreenBounds();
  const glm::vec2 at = data.SourceScreenPosition;
  IsOffscreen.SetValue(glm::any(glm::lessThan(at, glm::vec2(bounds.min))) ||
                       glm::any(glm::greaterThan(at, glm::vec2(bounds.max))));
}

void OffscreenWocViewExt::SwitchLook(bool isOffscreen) {
  if (_offscreenSwitcher) _offscreenSwitcher->SwitchActivity(isOffscreen);
}
void OffscreenWocViewExt::StartIdle() {
  if (_offscreenIdleAnimation) _offscreenIdleAnimation->AnimateShow();
}

void OffscreenWocViewExt::OffscreenChanged(bool isOffscreen) {
  if (isOffscreen) {
    SwitchLook(true);
    _offscreenShowHideAnimation.Show({this, &OffscreenWocViewExt::StartIdle}, _noOffscreenAnimation);
    View().SetPosition(1);  // it does not travel to the edge
  } else {
    if (_offscreenIdleAnimation) _offscreenIdleAnimation->Close();
    _offscreenShowHideAnimation.Hide({this, [this] { SwitchLook(false); }}, _noOffscreenAnimation);
  }
}

void OffscreenWocViewExt::ForceRefreshImpl() {
  _noOffscreenAnimation = true;
  IsOffscreen.SetValue(true);
  IsOffscreen.SetValue(false);
  _noOffscreenAnimation = false;
}

}  // namespace game
