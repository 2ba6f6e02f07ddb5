#include "ui/layout/AutoResizeRectUiController.h"

#include "core/scene/BehaviourUtils.h"
#include "core/utils/EnumUtils.h"
#include "engine/ui/RectTransform.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(AutoResizeRectUiController)

void AutoResizeRectUiController::Create() {
  if (!_uiRect) _uiRect = RectOf(Owner());
  _baseAnchorMin = _uiRect->AnchorMin();
  _baseAnchorMax = _uiRect->AnchorMax();
  _baseOffsetMin = _uiRect->OffsetMin();
  _baseOffsetMax = _uiRect->OffsetMax();
}

void AutoResizeRectUiController::Show() {
  if (EnumUtils::ContainsFlag(_rectType, ResizeRectType::Banner))
    _shown.Hear(AdvertisementManager::Instance().OnBannerStateChanged, this,
                &AutoResizeRectUiController::OnBannerStateChanged);
  _shown.Hear(ScreensManager::Instance().OnScreenRefresh, this, &AutoResizeRectUiController::Refresh);
  Refresh();
}

Rect AutoResizeRectUiController::FreeArea() const {
  const glm::ivec2& screen = ScreenUtils::ScreenSize();
  engine::Rect area{0, 0, float(screen.x), float(screen.y)};
  if (EnumUtils::ContainsFlag(_rectType, ResizeRectType::SafeArea)) {
    area = ScreenUtils::SafeArea();
    if (!BehaviourUtils::IsSameWithScreen(area))
      area = BehaviourUtils::ApplyOffsets(area, screen, _topOffset, _bottomOffset);
  }
  if (!EnumUtils::ContainsFlag(_rectType, ResizeRectType::Banner)) return area;
  const BannerShowInfo& banner = AdvertisementManager::Instance().CurrentBannerInfo();
  if (!banner.IsActive || banner.HeightLocation == CommonBannerHeightLocation::Center) return area;
  area.height -= banner.Height;
  if (banner.HeightLocation == CommonBannerHeightLocation::Bottom) area.y += banner.Height;
  return area;
}

void AutoResizeRectUiController::Refresh() {
  glm::vec2 anchorMin = _baseAnchorMin, anchorMax = _baseAnchorMax;
  const engine::Rect area = FreeArea();
  const glm::vec2 screen = ScreenUtils::ScreenSizeFloat();
  for (const int axis : {0, 1}) {
    if (!(axis == 0 ? _isResizeX : _isResizeY)) continue;
    anchorMin[axis] = area.Min()[axis] / screen[axis];
    anchorMax[axis] = area.Max()[axis] / screen[axis];
  }
  _uiRect->SetAnchors(anchorMin, anchorMax);
  _uiRect->SetOffsets(_baseOffsetMin, _baseOffsetMax);
  if (BehaviourUtils::IsSameWithScreen(area)) return;
  _uiRect->SetOffsetMax(_uiRect->OffsetMax() + _offsets);
  _uiRect->SetAnchoredPosition(_uiRect->AnchoredPosition() + _positionOffsets);
}

}  // namespace game
