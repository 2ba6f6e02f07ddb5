#pragma once
#include "engine/input/Input.h"

namespace engine {

/// Something that a device reports: the window's events, a played script, a test.
struct InputEvent {
  enum class Kind : uint8_t {
    MouseMoved,
    MousePressed,
    MouseReleased,
    Scrolled,
    TouchBegan,
    TouchMoved,
    TouchEnded,
    TouchCancelled,
    KeyPressed,
    KeyReleased,
    Typed,
    Focused,
  };
  Kind kind;
  glm::vec2 position{0};  // on the game's screen; of a scroll, its steps
  int button = 0;
  int64_t finger = 0;  // any number that tells the fingers on the glass apart
  bool isIndirect = false;
  KeyPress key = {};
  std::string text = {};
  bool isFocused = true;
};

/// Takes effect in the next frame. A second change of one button or finger waits for the frame after it, so that no
/// quick tap gets lost.
void Feed(InputEvent event);
/// Lets go of all fingers, buttons and keys, since the player has turned away.
void ReleaseAllInput();
/// Begins a frame: what was fed takes effect.
void AdvanceInput();
/// Forgets everything.
void ClearInput();

}  // namespace engine
