#pragma once
#include "engine/maths/Rect.h"
#include "ui/IScreenComponent.h"

namespace engine {
class RectTransform;
}

namespace game {

struct BannerShowInfo;

enum class ResizeRectType : int32_t { None = 0, Banner = 1, SafeArea = 2, All = -1 };
ENUM(ResizeRectType, None, Banner, SafeArea, All)

/// Keeps a rectangle clear of notches and of the banner.
class AutoResizeRectUiController : public Component, public IScreenComponent {
  FIELDS(AutoResizeRectUiController, Component, _uiRect, _rectType, _isResizeX, _isResizeY, _topOffset, _bottomOffset,
         _offsets, _positionOffsets)
 public:
  void Show() override;
  void Refresh();

 protected:
  void Create() override;

 private:
  void OnBannerStateChanged(const BannerShowInfo&) { Refresh(); }
  /// What is left of the screen, in pixels.
  engine::Rect FreeArea() const;

  Ref<RectTransform> _uiRect;  // its own, when unset
  ResizeRectType _rectType = ResizeRectType::All;
  bool _isResizeX = true;
  bool _isResizeY = true;
  float _topOffset = 0;
  float _bottomOffset = 0;
  // Added only when something is in the way.
  glm::vec2 _offsets{0};
  glm::vec2 _positionOffsets{0};

  glm::vec2 _baseAnchorMin{0}, _baseAnchorMax{1};
  glm::vec2 _baseOffsetMin{0}, _baseOffsetMax{0};
};

}  // namespace game
