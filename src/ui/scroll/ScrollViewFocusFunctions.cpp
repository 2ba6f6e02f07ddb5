/*
 * Turns an item or a point of a scrolled content into the normalized position that centres it in
 * the view, then jumps or glides there. An item is first reduced to its centre in content units,
 * so both kinds of target share one formula. The jumps hand the result to ForceFocus, while the
 * routines hand it to one easing coroutine that moves the scroll rect frame by frame.
 */
#include "ui/scroll/ScrollViewFocusFunctions.h"

#include "engine/ui/RectTransform.h"
#include "ui/scroll/CustomScrollRect.h"

namespace game {

glm::vec2 ScrollViewFocusFunctions::CalculateScrollPosition(const CustomScrollRect& scroll, const RectTransform& item) {
  const RectTransform& content = *scroll.Content();
  // PointToLocal measures from the pivot, and adding size times pivot moves the origin to the
  // lower left. With a width of 1000 and a pivot of 0.5, local x -200 becomes 300.
  const glm::vec3 center = item.PointToWorld({item.LocalRect().Center(), 0});
  return glm::vec2(content.PointToLocal(center)) + content.Size() * content.Pivot();
}

glm::vec2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const CustomScrollRect& scroll,
                                                                   const glm::vec2& point) {
  const RectTransform& content = *scroll.Content();
  const glm::vec2 scale = content.LocalScale(), size = content.Size() * scale, view = content.ParentRect()->Size();
  glm::vec2 position = scroll.NormalizedPosition();
  // An axis that can't scroll, or whose content fits the view, keeps its position, which also
  // keeps the divisor above zero. With content 1000, view 400 and scale 1, point 500 gives (500 -
  // 200) / 600 = 0.5, while point 100 falls below zero and is clamped to 0.
  for (int axis = 0; axis < 2; ++axis)
    if ((axis == 0 ? scroll.IsHorizontal() : scroll.IsVertical()) && size[axis] > view[axis])
      position[axis] =
          std::clamp((point[axis] * scale[axis] - view[axis] * 0.5f) / (size[axis] - view[axis]), 0.f, 1.f);
  return position;
}
glm::vec2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const CustomScrollRect& scroll,
                                                                   const RectTransform& item) {
  return CalculateFocusedScrollPosition(scroll, CalculateScrollPosition(scroll, item));
}

void ScrollViewFocusFunctions::FocusOnItem(CustomScrollRect& scroll, const RectTransform& item) {
  scroll.ForceFocus(CalculateFocusedScrollPosition(scroll, item));
}
void ScrollViewFocusFunctions::FocusAtPoint(CustomScrollRect& scroll, const glm::vec2& point) {
  scroll.ForceFocus(CalculateFocusedScrollPosition(scroll, point));
}

Task<> ScrollViewFocusFunctions::LerpToScrollPositionRoutine(CustomScrollRect& scroll, glm::vec2 targetNormalizedPos,
                                                             float speed, Callback<> callback) {
  const glm::vec2 initial = scroll.NormalizedPosition();
  const auto isThere = [&scroll, targetNormalizedPos] {
    const glm::vec2 left = glm::abs(scroll.NormalizedPosition() - targetNormalizedPos);
    return left.x < 0.01f && left.y < 0.01f;
  };
  // `speed` must be above zero for time to reach 1. At speed 2 the way takes half a second, and at
  // time 0.5 the eased part is 1 - 0.25 = 0.75. A scroll that is already within 0.01 on both axes
  // skips the loop, and the exact target is set after it either way.
  for (float time = 0; time < 1 && !isThere();) {
    co_await NextFrame();
    time += speed * Time::UnscaledDelta();
    if (time < 1) scroll.SetNormalizedPosition(glm::mix(initial, targetNormalizedPos, 1 - (1 - time) * (1 - time)));
  }
  scroll.SetNormalizedPosition(targetNormalizedPos);
  callback();
}
Task<> ScrollViewFocusFunctions::FocusAtPointRoutine(CustomScrollRect& scroll, const glm::vec2& point, float speed,
                                                     const Callback<>& callback) {
  // The target is worked out now and passed by value, so the coroutine doesn't keep the reference
  // to `point`.
  return LerpToScrollPositionRoutine(scroll, CalculateFocusedScrollPosition(scroll, point), speed, callback);
}
Task<> ScrollViewFocusFunctions::FocusOnItemRoutine(CustomScrollRect& scroll, const RectTransform& item, float speed,
                                                    const Callback<>& callback) {
  return LerpToScrollPositionRoutine(scroll, CalculateFocusedScrollPosition(scroll, item), speed, callback);
}

}  // namespace game
