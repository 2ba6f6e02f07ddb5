#include "ui/scroll/ScrollContentController.h"

#include "engine/ui/RectTransform.h"
#include "ui/scroll/CustomScrollRect.h"
#include "ui/scroll/ScrollViewFocusFunctions.h"

namespace game {

REGISTER(ScrollContentController)

void ScrollContentController::Show() {
  Layout::RebuildNow(*_scroll->Content());
  _shown.Hear(_scroll->OnBeginDragEvent, this, &ScrollContentController::StopFocus);
  _shown.Hear(_scroll->OnEndDragEvent, this, &ScrollContentController::StartFocus);
  _shown.Hear(_scroll->OnValueChanged, this, &ScrollContentController::OnScrolled);
  FullRefresh();
  _isShown = true;
}

void ScrollContentController::Hide() {
  _isShown = false;
  StopFocus();
}

void ScrollContentController::OnRectChanged() {
  const IScrollChild* current = ChildAt(_currentElementIndex);
  if (_isShown && current) ScrollViewFocusFunctions::FocusOnItem(*_scroll, current->Rect());
}

void ScrollContentController::FullRefresh() {
  FindChildren();
  _scroll->Rebuild(RebuildStage::BeforeLayout);
  _scroll->Rebuild(RebuildStage::AfterLayout);
  Layout::RebuildNow(*_scroll->Content());
  const int index = CustomDefaultFocusIndex < 0 ? _defaultFocusIndex : CustomDefaultFocusIndex;
  if (index >= 0 && size_t(index) < _children.size())
    ScrollViewFocusFunctions::FocusOnItem(*_scroll, _children[size_t(index)]->Rect());
  RefreshScroll();
}

void ScrollContentController::FindChildren() {
  _children.clear();
  for (IScrollChild* child : Owner().GetAllInTree<IScrollChild>(false)) {
    _children.emplace_back(child);
    child->ScrollUnFocus();
  }
  _currentElementIndex = -1;
}

void ScrollContentController::RefreshScroll() {
  const glm::vec2 current = _scroll->NormalizedPosition();
  const RectTransform& middle = *RectOf(_scroll->Owner());
  int nearest = -1;
  float least = INFINITY;
  for (size_t i = 0; i < _children.size(); ++i) {
    IScrollChild* child = _children[i];
    if (!child) continue;
    RectTransform& rect = child->Rect();
    const float distance =
        glm::distance(ScrollViewFocusFunctions::CalculateFocusedScrollPosition(*_scroll, rect), current);
    if (distance < least) {
      least = distance;
      nearest = int(i);
    }
    if (_shouldChangeScale)
      rect.SetLocalScale(glm::vec3(_scaleDispersion(glm::length(middle.PointToLocal(rect.Position())))));
  }
  SetCurrentElementIndex(nearest);
}

IScrollChild* ScrollContentController::ChildAt(int index) const {
  return index >= 0 ? _children[size_t(index)].Get() : nullptr;
}

void ScrollContentController::SetCurrentElementIndex(int index) {
  if (index == _currentElementIndex) return;
  if (IScrollChild* old = ChildAt(_currentElementIndex)) old->ScrollUnFocus();
  _currentElementIndex = index;
  if (IScrollChild* child = ChildAt(index)) {
    child->ScrollFocus();
    EventCurrentIndexChanged(*child);
  }
}

void ScrollContentController::StartFocus() {
  if (!_focusRoutine) _focusRoutine = FocusCurrent();
}
void ScrollContentController::StopFocus() {
  _focusRoutine.Stop();
  _glide.Stop();
}

Task<> ScrollContentController::FocusCurrent() {
  const float position = _scroll->HorizontalNormalizedPosition();
  if (position > 0 && position < 1 && _delayBeforeFocus > 0) co_await Seconds(_delayBeforeFocus);
  const float now = _scroll->HorizontalNormalizedPosition();
  if (now < _focuserNormalizeBorders.x || now > _focuserNormalizeBorders.y) co_return;
  while (glm::length(_scroll->Velocity()) > _maxVelocityForFocus) co_await NextFrame();
  const IScrollChild* current = ChildAt(_currentElementIndex);
  if (!current) co_return;
  _glide = ScrollViewFocusFunctions::FocusOnItemRoutine(*_scroll, current->Rect(), _focusSpeed);
  co_await _glide;
}

}  // namespace game
