#pragma once
#include "engine/maths/Curve.h"
#include "ui/IScreenComponent.h"

namespace engine {
class RectTransform;
}

namespace game {

class CustomScrollRect;

/// One item of a `ScrollContentController`.
class IScrollChild {
 public:
  virtual ~IScrollChild() = default;
  virtual RectTransform& Rect() const = 0;
  virtual void ScrollFocus() = 0;
  virtual void ScrollUnFocus() = 0;
};

/// Makes a scroll rect a row of items of which the middle one counts: it is focused, and glides to the middle when the
/// finger lets go.
class ScrollContentController : public Component, public IScreenComponent {
  FIELDS(ScrollContentController, Component, _scroll, _defaultFocusIndex, _focusSpeed, _delayBeforeFocus,
         _maxVelocityForFocus, _focuserNormalizeBorders, _shouldChangeScale, _scaleDispersion)
 public:
  Event<IScrollChild&> EventCurrentIndexChanged;

  /// Focused at the next refresh; below 0 it is the asset's.
  int CustomDefaultFocusIndex = -1;

  const std::vector<Ref<IScrollChild>>& Children() const { return _children; }
  /// -1 for none.
  int CurrentElementIndex() const { return _currentElementIndex; }
  void SetCurrentElementIndex(int index);
  /// After the items have changed.
  void FullRefresh();
  void StopFocus();

  void Show() override;
  void Hide() override;
  /// The current one stays in the middle.
  void OnRectChanged() override;

 private:
  void FindChildren();
  /// None when it has ended since the last refresh.
  IScrollChild* ChildAt(int index) const;
  void RefreshScroll();
  void OnScrolled(const glm::vec2&) { RefreshScroll(); }
  void StartFocus();
  Task<> FocusCurrent();

  Ref<CustomScrollRect> _scroll;
  int32_t _defaultFocusIndex = 0;
  float _focusSpeed = 1;        // parts of the way in a second
  float _delayBeforeFocus = 0;  // seconds
  float _maxVelocityForFocus = 200;
  glm::vec2 _focuserNormalizeBorders{0, 1};
  bool _shouldChangeScale = false;
  Curve _scaleDispersion;  // by the distance from the middle of the scroll rect, in its units

  std::vector<Ref<IScrollChild>> _children;
  int _currentElementIndex = -1;
  bool _isShown = false;
  Task<> _focusRoutine;
  Task<> _glide;
};

}  // namespace game
