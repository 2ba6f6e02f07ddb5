#pragma once
#include "engine/pch.h"

namespace engine {

/// There is no display, or it cannot draw.
struct NoDisplay : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The program's one window, with the GPU context that all drawing goes through.
class Window {
 public:
  struct Options {
    std::string title;
    std::filesystem::path icon;
    /// Without one, the window is as large as its display asks.
    std::optional<glm::ivec2> size;
    /// Smaller where the display is: its buttons and title bar would lie outside.
    bool mustFit = false;
    bool isFullscreen = false;
    /// Draws in memory: needs no display.
    bool isOffscreen = false;
  };
  /// Throws NoDisplay.
  static void Open(const Options& options);
  static void Close();
  static bool IsOpen();
  /// For a program that has something to finish after its end.
  static void Hide();
  static bool IsOffscreen();

  /// Without fullscreen, for the next start; none while the window is as large as it opened.
  static std::optional<glm::ivec2> ChosenSize();
  static bool IsFullscreen();
  /// At the desktop's own resolution; stays a window where the desktop knows nothing else.
  static void SetFullscreen(bool fullscreen);

  /// How many refreshes of the display a picture stays; 0 shows it at once.
  static void SetVerticalSync(int refreshes);
  /// Of its display, in refreshes a second; 0 when that is unknown.
  static int RefreshRate();
  /// Shows what was drawn.
  static void Swap();

  /// Takes what the system reported: input goes to `Feed`, sizes to `Screen`, the rest into this.
  struct News {
    bool wantsToClose = false;
    std::optional<bool> isHidden;  // or minimised
    std::optional<bool> isFocused;
  };
  static News TakeEvents();
};

}  // namespace engine
