#include "engine/platform/PadEvents.h"

#include <SDL2/SDL.h>

#include "engine/input/InputEvent.h"

namespace engine {
namespace {

constexpr int kStickReach = 16000;  // of 32767; a worn stick does not rest at 0

Key KeyOf(uint8_t button) {
  switch (button) {
    case SDL_CONTROLLER_BUTTON_A:
      return Key::Enter;
    case SDL_CONTROLLER_BUTTON_B:
      return Key::Escape;
    case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
      return Key::Left;
    case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
      return Key::Right;
    case SDL_CONTROLLER_BUTTON_DPAD_UP:
      return Key::Up;
    case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
      return Key::Down;
    default:
      return Key::None;
  }
}

void FeedKey(Key key, bool isPressed) {
  if (key == Key::None) return;
  Feed({.kind = isPressed ? InputEvent::Kind::KeyPressed : InputEvent::Kind::KeyReleased, .key = {.key = key}});
}

void FeedStick(const SDL_ControllerAxisEvent& event) {
  if (event.axis != SDL_CONTROLLER_AXIS_LEFTX && event.axis != SDL_CONTROLLER_AXIS_LEFTY) return;
  static Key held[2] = {};
  Key& key = held[event.axis == SDL_CONTROLLER_AXIS_LEFTX ? 0 : 1];
  const Key less = event.axis == SDL_CONTROLLER_AXIS_LEFTX ? Key::Left : Key::Up;
  const Key more = event.axis == SDL_CONTROLLER_AXIS_LEFTX ? Key::Right : Key::Down;
  const Key now = event.value < -kStickReach ? less : event.value > kStickReach ? more : Key::None;
  if (now == key) return;
  FeedKey(std::exchange(key, now), false);
  FeedKey(now, true);
}

}  // namespace

void FeedFromPad(const SDL_Event& event) {
  switch (event.type) {
    case SDL_CONTROLLERDEVICEADDED:
      SDL_GameControllerOpen(event.cdevice.which);
      break;
    case SDL_CONTROLLERDEVICEREMOVED:  // its buttons have been released before
      SDL_GameControllerClose(SDL_GameControllerFromInstanceID(event.cdevice.which));
      break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      FeedKey(KeyOf(event.cbutton.button), event.type == SDL_CONTROLLERBUTTONDOWN);
      break;
    case SDL_CONTROLLERAXISMOTION:
      FeedStick(event.caxis);
      break;
    default:
      break;
  }
}

}  // namespace engine
