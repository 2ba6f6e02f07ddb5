/*
 * Gathers device events in a queue and turns them, once a frame, into the mouse, touch, key and
 * text state that the game asks for. Feed only appends; AdvanceInput, which runs in the input
 * phase, wipes what belonged to the last frame and then applies events from the front until one
 * has to wait for the next frame. Between two advances the answers stay the same, unless
 * TakeKeyDown or ClearInput is called. A left press on the screen also drives a touch, so code
 * that reads touches works with a mouse as well.
 */
#include "engine/input/Input.h"

#include <bitset>

#include "engine/Modules.h"
#include "engine/input/InputEvent.h"
#include "engine/loop/Frame.h"
#include "engine/platform/Screen.h"

namespace engine {
namespace {

// Button numbers index bitsets of this size, partly without a check, so an event's button must be
// 0 to 2.
constexpr int kButtons = 3;
// The finger number of the left button's touch. A device must not report it for a real finger,
// since FindTouch could not tell the two apart.
constexpr int64_t kMouseFinger = -1;
using Keys = std::bitset<size_t(Key::Z) + 1>;

struct Buttons {
  std::bitset<kButtons> down, up, held;
};

struct State {
  std::vector<InputEvent> waiting;
  std::vector<Touch> touches;
  // Index i belongs to touches[i], so both vectors must grow and shrink together.
  std::vector<int64_t> fingers;  // beside the touches
  bool hasMultitouch = true;

  glm::vec2 mouse{0}, scroll{0};
  Buttons buttons;
  Keys down, held;
  std::vector<KeyPress> presses;
  std::string text;
  bool isFocused = true, hasFocusChanged = false;
};

State& The() {
  static State& state = *new State;
  return state;
}

// An ended touch stays listed for the rest of its frame, so that the game sees the phase; the next
// AdvanceInput removes it.
bool HasEnded(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled; }

/// The touch of a finger that is still on the glass.
Touch* FindTouch(int64_t finger) {
  State& state = The();
  // Ended touches are skipped because a finger number may come back within the same frame, while
  // its former touch is still listed.
  for (size_t i = 0; i < state.touches.size(); ++i)
    if (state.fingers[i] == finger && !HasEnded(state.touches[i])) return &state.touches[i];
  return nullptr;
}

// The upper edge is outside: on a screen 800 wide, x may be 0 or 799.5 but not 800.
bool IsOnScreen(const glm::vec2& point) {
  return glm::all(glm::greaterThanEqual(point, glm::vec2(0))) &&
         glm::all(glm::lessThan(point, glm::vec2(Screen::Size())));
}

void BeginTouch(int64_t finger, const glm::vec2& position, bool isIndirect) {
  State& state = The();
  // A finger turned away here stays without a touch until it begins anew, since its later moves
  // and its end find nothing to change.
  if (!state.hasMultitouch && !std::all_of(state.touches.begin(), state.touches.end(), HasEnded)) return;
  // Takes the smallest free id: beside 0 and 2 the new touch gets 1. Ended touches still occupy
  // theirs, so no id appears twice in one frame.
  int id = 0;
  while (std::any_of(state.touches.begin(), state.touches.end(), [&](const Touch& one) { return one.id == id; })) ++id;
  state.touches.push_back(
      {.id = id, .position = position, .isIndirect = isIndirect, .isMouse = finger == kMouseFinger});
  state.fingers.push_back(finger);
}

void MoveTouch(int64_t finger, const glm::vec2& position) {
  Touch* touch = FindTouch(finger);
  if (!touch || touch->position == position) return;
  // Adds up, as several moves may arrive in one frame: x from 10 to 14 to 11 leaves a delta of 1.
  touch->delta += position - touch->position;
  touch->position = position;
  // A touch that began in this frame keeps Began even if it moves, or the game would miss its
  // start.
  if (touch->phase == TouchPhase::Stationary) touch->phase = TouchPhase::Moved;
}

void EndTouch(int64_t finger, TouchPhase how) {
  if (Touch* touch = FindTouch(finger)) touch->phase = how;
}

/// A second change of the same thing within one frame.
bool MustWait(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  const Buttons& buttons = The().buttons;
  switch (event.kind) {
    case Kind::MousePressed:
    case Kind::MouseReleased:
      // The bits last one frame, so press, release and press again of one button, fed together,
      // spread over three frames.
      return buttons.down[size_t(event.button)] || buttons.up[size_t(event.button)];
    case Kind::TouchEnded: {
      const Touch* touch = FindTouch(event.finger);
      return touch && touch->phase == TouchPhase::Began;
    }
    case Kind::Focused:  // who was away for a moment, or minimised the game, has let go
      return The().hasFocusChanged;
    // Keys need no wait: press and release may fall into one frame, where `down` still tells of
    // the press after `held` is cleared.
    default:
      return false;
  }
}

void Apply(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  State& state = The();
  const size_t button = size_t(event.button), key = size_t(event.key.key);
  switch (event.kind) {
    case Kind::MouseMoved:
      state.mouse = event.position;
      MoveTouch(kMouseFinger, event.position);
      break;
    case Kind::MousePressed:
      state.mouse = event.position;
      // The position is taken, but the button does not become held. Its release is then dropped by
      // the check of `held` below.
      if (!IsOnScreen(event.position)) break;  // beside the game
      state.buttons.down.set(button);
      state.buttons.held.set(button);
      if (button == 0) BeginTouch(kMouseFinger, event.position, false);
      break;
    case Kind::MouseReleased:
      state.mouse = event.position;
      if (!state.buttons.held[button]) break;
      state.buttons.up.set(button);
      state.buttons.held.reset(button);
      if (button != 0) break;
      // The move has to come before the end, since MoveTouch no longer finds an ended touch and
      // the last stretch would be missing from its delta.
      MoveTouch(kMouseFinger, event.position);
      EndTouch(kMouseFinger, TouchPhase::Ended);
      break;
    case Kind::Scrolled:
      state.scroll += event.position;
      break;
    case Kind::TouchBegan:
      if (IsOnScreen(event.position)) BeginTouch(event.finger, event.position, event.isIndirect);
      break;
    case Kind::TouchMoved:
      MoveTouch(event.finger, event.position);
      break;
    case Kind::TouchEnded:
      MoveTouch(event.finger, event.position);
      EndTouch(event.finger, TouchPhase::Ended);
      break;
    case Kind::TouchCancelled:
      EndTouch(event.finger, TouchPhase::Cancelled);
      break;
    case Kind::KeyPressed:
      // A repeat reaches `presses`, for editing text, but does not count as going down again.
      if (!event.key.isRepeated) state.down.set(key);
      state.held.set(key);
      state.presses.push_back(event.key);
      break;
    case Kind::KeyReleased:
      state.held.reset(key);
      break;
    case Kind::Typed:
      state.text += event.text;
      break;
    case Kind::Focused:
      state.hasFocusChanged = std::exchange(state.isFocused, event.isFocused) != event.isFocused;
      break;
  }
}

struct Axis {
  std::string_view name;
  std::array<Key, 2> less, more;
};
constexpr Axis kAxes[] = {{"Horizontal", {Key::Left, Key::A}, {Key::Right, Key::D}},
                          {"Vertical", {Key::Down, Key::S}, {Key::Up, Key::W}}};

struct NamedButton {
  std::string_view name;
  std::array<Key, 2> keys;
};
// Both places must be filled, so a button with a single key names it twice.
constexpr NamedButton kNamedButtons[] = {{"Submit", {Key::Enter, Key::Space}}, {"Cancel", {Key::Escape, Key::Escape}}};

const Axis* FindAxis(std::string_view name) {
  for (const Axis& axis : kAxes)
    if (axis.name == name) return &axis;
  return nullptr;
}

bool IsAny(const Keys& keys, const std::array<Key, 2>& wanted) {
  return keys[size_t(wanted[0])] || keys[size_t(wanted[1])];
}

}  // namespace

void modules::Input() { Frame::On(Phase::Input, &AdvanceInput); }

void Feed(InputEvent event) { The().waiting.push_back(std::move(event)); }

// Only feeds events, so nothing changes before the next AdvanceInput. The mouse's touch is among
// the fingers and gets cancelled first; the MouseReleased behind it finds no live touch and cannot
// turn that into Ended.
void ReleaseAllInput() {
  State& state = The();
  for (const int64_t finger : state.fingers) Feed({.kind = InputEvent::Kind::TouchCancelled, .finger = finger});
  for (int button = 0; button < kButtons; ++button)
    if (state.buttons.held[size_t(button)])
      Feed({.kind = InputEvent::Kind::MouseReleased, .position = state.mouse, .button = button});
  for (size_t key = 0; key < state.held.size(); ++key)
    if (state.held[key]) Feed({.kind = InputEvent::Kind::KeyReleased, .key = {.key = Key(key)}});
}

void AdvanceInput() {
  // Events stay in the queue during a pause and take effect when frames run again.
  if (Frame::IsPaused()) return;  // nobody would see it
  State& state = The();
  // Backwards, so that erasing does not shift the indices still to be visited.
  for (size_t i = state.touches.size(); i-- > 0;)
    if (HasEnded(state.touches[i])) {
      state.touches.erase(state.touches.begin() + std::ptrdiff_t(i));
      state.fingers.erase(state.fingers.begin() + std::ptrdiff_t(i));
    }
  for (Touch& touch : state.touches) {
    touch.phase = TouchPhase::Stationary;
    touch.delta = {0, 0};
  }
  state.buttons.down.reset();
  state.buttons.up.reset();
  state.hasFocusChanged = false;
  state.down.reset();
  state.presses.clear();
  state.text.clear();
  state.scroll = {0, 0};

  // The first event that must wait holds back all behind it, which keeps their order.
  size_t done = 0;
  while (done < state.waiting.size() && !MustWait(state.waiting[done])) Apply(state.waiting[done++]);
  state.waiting.erase(state.waiting.begin(), state.waiting.begin() + std::ptrdiff_t(done));
}

// Also drops waiting events, allows several touches again and assumes the focus.
void ClearInput() { The() = {}; }

const std::vector<Touch>& Input::Touches() { return The().touches; }
void Input::SetMultitouch(bool several) { The().hasMultitouch = several; }

bool Input::HasMouse() { return true; }
glm::vec2 Input::MousePosition() { return The().mouse; }
bool Input::IsMouseDown(int button) { return The().buttons.down[size_t(button)]; }
bool Input::IsMouseUp(int button) { return The().buttons.up[size_t(button)]; }
bool Input::IsMouseHeld(int button) { return The().buttons.held[size_t(button)]; }
glm::vec2 Input::MouseScroll() { return The().scroll; }

float Input::RawAxis(std::string_view name) {
  const Axis* axis = FindAxis(name);
  if (!axis) throw std::invalid_argument(fmt::format("there is no input axis \"{}\"", name));
  // With both directions pushed the result is 1 - 1 = 0.
  const Keys pushed = The().held | The().down;  // a short touch may be over within one frame
  return float(IsAny(pushed, axis->more)) - float(IsAny(pushed, axis->less));
}

bool Input::IsButtonDown(std::string_view name) {
  for (const NamedButton& button : kNamedButtons)
    if (button.name == name) return IsAny(The().down, button.keys);
  if (const Axis* axis = FindAxis(name)) return IsAny(The().down, axis->less) || IsAny(The().down, axis->more);
  throw std::invalid_argument(fmt::format("there is no input button \"{}\"", name));
}

bool Input::IsBackDown() { return IsKeyDown(Key::Escape); }
bool Input::IsKeyDown(Key key) { return The().down[size_t(key)]; }
// The key stays held and its entry in KeyPresses remains; IsButtonDown no longer sees the press
// either.
void Input::TakeKeyDown(Key key) { The().down.reset(size_t(key)); }
bool Input::IsKeyHeld(Key key) { return The().held[size_t(key)]; }
const std::vector<KeyPress>& Input::KeyPresses() { return The().presses; }
const std::string& Input::TypedText() { return The().text; }
bool Input::HasFocus() { return The().isFocused; }

}  // namespace engine
