#include "engine/platform/WindowEvents.h"

#include <SDL2/SDL.h>

#include "engine/input/InputEvent.h"
#include "engine/platform/PadEvents.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"

namespace engine {
namespace {

using enum InputEvent::Kind;

/// The system counts in points; a fine display has several pixels for each.
glm::vec2 FromPoints(uint32_t windowId, float x, float y) {
  glm::ivec2 points{1};
  if (SDL_Window* window = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(window, &points.x, &points.y);
  return Screen::FromWindow(glm::vec2(x, y) * glm::vec2(Screen::WindowSize()) / glm::vec2(points));
}

int ButtonOf(uint8_t button) {
  switch (button) {
    case SDL_BUTTON_LEFT:
      return 0;
    case SDL_BUTTON_RIGHT:
      return 1;
    case SDL_BUTTON_MIDDLE:
      return 2;
    default:
      return -1;
  }
}

Key KeyOf(SDL_Keycode code) {
  if (code >= SDLK_a && code <= SDLK_z) return Key(int(Key::A) + int(code - SDLK_a));
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_SPACE:
      return Key::Space;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    default:
      return Key::None;
  }
}

void FeedKey(const SDL_KeyboardEvent& event) {
  const bool isPressed = event.type == SDL_KEYDOWN;
  const SDL_Keysym& symbol = event.keysym;
  if (symbol.sym == SDLK_F11 || (symbol.sym == SDLK_RETURN && (symbol.mod & KMOD_ALT))) {
    if (isPressed && !event.repeat) Window::SetFullscreen(!Window::IsFullscreen());
    return;
  }
  const Key key = KeyOf(symbol.sym);
  if (key == Key::None) return;
  Feed({.kind = isPressed ? KeyPressed : KeyReleased,
        .key = {.key = key,
                .control = (symbol.mod & KMOD_CTRL) != 0,
                .shift = (symbol.mod & KMOD_SHIFT) != 0,
                .isRepeated = event.repeat != 0}});
}

void FeedFinger(const SDL_TouchFingerEvent& event) {
  const glm::vec2 pixels = glm::vec2(event.x, event.y) * glm::vec2(Screen::WindowSize());
  Feed({.kind = event.type == SDL_FINGERDOWN ? TouchBegan
                : event.type == SDL_FINGERUP ? TouchEnded
                                             : TouchMoved,
        .position = Screen::FromWindow(pixels),
        .finger = event.fingerId,
        .isIndirect = SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT});
}

}  // namespace

void FeedFromSystem(const SDL_Event& event) {
  switch (event.type) {
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) break;
      Feed({.kind = MouseMoved,
            .position = FromPoints(event.motion.windowID, float(event.motion.x), float(event.motion.y))});
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      const int button = ButtonOf(event.button.button);
      if (event.button.which == SDL_TOUCH_MOUSEID || button < 0) break;
      Feed({.kind = event.type == SDL_MOUSEBUTTONDOWN ? MousePressed : MouseReleased,
            .position = FromPoints(event.button.windowID, float(event.button.x), float(event.button.y)),
            .button = button});
      break;
    }
    case SDL_MOUSEWHEEL: {
      const float direction = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1.f : 1.f;
      Feed({.kind = Scrolled, .position = glm::vec2(event.wheel.preciseX, event.wheel.preciseY) * direction});
      break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION:
      if (event.tfinger.touchId != SDL_MOUSE_TOUCHID) FeedFinger(event.tfinger);
      break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      FeedKey(event.key);
      break;
    case SDL_TEXTINPUT:
      Feed({.kind = Typed, .text = event.text.text});
      break;
    default:
      FeedFromPad(event);
  }
}

}  // namespace engine
