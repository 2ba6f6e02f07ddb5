#pragma once
#include "engine/objects/Type.h"

namespace engine {

enum class TouchPhase : uint8_t { Began, Moved, Stationary, Ended, Cancelled };

/// A finger on the screen, or the mouse while its left button is held.
struct Touch {
  int id = 0;
  TouchPhase phase = TouchPhase::Began;
  glm::vec2 position{0};
  glm::vec2 delta{0};       // since the last frame
  bool isIndirect = false;  // of a pad that moves something else
  bool isMouse = false;
};

enum class Key : uint8_t {
  None,
  Escape,
  Enter,
  Tab,
  Space,
  Backspace,
  Delete,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  // clang-format off
  A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z
  // clang-format on
};
ENUM(Key, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, A, B, C, D, E, F, G, H, I, J,
     K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z)

/// A key that went down or repeats, for editing text.
struct KeyPress {
  Key key = Key::None;
  bool control = false;
  bool shift = false;
  bool isRepeated = false;
};

/// What the player does with fingers, mouse and keys; stands still within a frame. Positions are in pixels of the
/// game's screen, Y up.
class Input {
 public:
  /// In the order in which they began.
  static const std::vector<Touch>& Touches();
  static void SetMultitouch(bool several);

  static bool HasMouse();
  static glm::vec2 MousePosition();
  /// Buttons: 0 left, 1 right, 2 middle. The first two tell of this frame only.
  static bool IsMouseDown(int button);
  static bool IsMouseUp(int button);
  static bool IsMouseHeld(int button);
  static glm::vec2 MouseScroll();

  /// "Horizontal" or "Vertical": -1, 0 or 1.
  static float RawAxis(std::string_view axis);
  /// "Submit", "Cancel" or an axis: went down in this frame.
  static bool IsButtonDown(std::string_view button);
  /// Escape, or a phone's back key, went down in this frame.
  static bool IsBackDown();
  static bool IsKeyDown(Key key);
  /// Whoever asks later in this frame does not hear of its press.
  static void TakeKeyDown(Key key);
  static bool IsKeyHeld(Key key);
  /// All presses and repeats of this frame in their order.
  static const std::vector<KeyPress>& KeyPresses();
  /// What was typed in this frame, in UTF-8.
  static const std::string& TypedText();

  /// The window has the keyboard.
  static bool HasFocus();
};

}  // namespace engine
