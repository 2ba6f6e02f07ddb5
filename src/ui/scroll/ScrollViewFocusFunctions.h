#pragma once
#include "core/Engine.h"

namespace engine {
class RectTransform;
}

namespace game {

class CustomScrollRect;

/// Brings something of a scrolled content to the middle of what is seen, as far as its ends allow. Places in the
/// content count from its lower left.
struct ScrollViewFocusFunctions {
  static glm::vec2 CalculateScrollPosition(const CustomScrollRect& scroll, const RectTransform& item);
  static glm::vec2 CalculateFocusedScrollPosition(const CustomScrollRect& scroll, const glm::vec2& point);
  static glm::vec2 CalculateFocusedScrollPosition(const CustomScrollRect& scroll, const RectTransform& item);

  static void FocusOnItem(CustomScrollRect& scroll, const RectTransform& item);
  static void FocusAtPoint(CustomScrollRect& scroll, const glm::vec2& point);

  /// `speed` is the part of the way in a second, slower towards the end. The task lives with the scroll rect.
  static Task<> LerpToScrollPositionRoutine(CustomScrollRect& scroll, glm::vec2 targetNormalizedPos, float speed,
                                            Callback<> callback = {});
  [[clang::coro_wrapper]] static Task<> FocusAtPointRoutine(CustomScrollRect& scroll, const glm::vec2& point,
                                                            float speed, const Callback<>& callback = {});
  [[clang::coro_wrapper]] static Task<> FocusOnItemRoutine(CustomScrollRect& scroll, const RectTransform& item,
                                                           float speed, const Callback<>& callback = {});
};

}  // namespace game
