#pragma once
#include "engine/maths/Rect.h"

namespace engine {

/// The part of the window in which the game is drawn: upright, from 3:4 to 9:21. A wider window has it in its middle,
/// between painted sides. All sizes and positions that the game sees are pixels of this area, Y up.
class Screen {
 public:
  static glm::ivec2 Size();
  /// The largest size that the game can have on this display: in fullscreen.
  static glm::ivec2 LargestSize();
  /// What nothing covers. No desktop display has a notch or rounded corners, but one can pretend.
  static Rect SafeArea();
  /// Covered parts of the height.
  static void SetCutouts(float top, float bottom);

  /// The whole window, and the lower left corner of the game in it.
  static glm::ivec2 WindowSize();
  static glm::ivec2 CornerInWindow();
  /// From a point of the window with Y down, as the system tells it. Beside the game it lies outside of the screen.
  static glm::vec2 FromWindow(const glm::vec2& point);
  static glm::vec2 ToWindow(const glm::vec2& point);

  /// The window tells its size and that of its display; without a window a test does.
  static void SetWindowSize(const glm::ivec2& window, const glm::ivec2& display);

  /// All displays of the desktop in pixels of the window, Y down. The one that has the window comes first.
  static const std::vector<Rect>& Displays();
  /// Told in the same way.
  static void SetDisplays(std::vector<Rect> displays);
};

}  // namespace engine
