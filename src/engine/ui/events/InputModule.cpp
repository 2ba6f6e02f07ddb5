#include "engine/ui/events/InputModule.h"

#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/events/Handlers.h"

namespace engine {

REGISTER(InputModule)

namespace {

constexpr float kDeadZone = 0.6f;

struct Button {
  int pointer;
  PointerButton button;
};
constexpr Button kButtons[] = {{PointerEvent::kMouseLeft, PointerButton::Left},
                               {PointerEvent::kMouseRight, PointerButton::Right},
                               {PointerEvent::kMouseMiddle, PointerButton::Middle}};

MoveDirection DirectionOf(const glm::vec2& vector) {
  if (glm::dot(vector, vector) < kDeadZone * kDeadZone) return MoveDirection::None;
  if (std::abs(vector.x) > std::abs(vector.y)) return vector.x > 0 ? MoveDirection::Right : MoveDirection::Left;
  return vector.y > 0 ? MoveDirection::Up : MoveDirection::Down;
}

}  // namespace

EventSystem& InputModule::System() const {
  if (EventSystem* system = Owner().Get<EventSystem>()) return *system;
  throw std::logic_error("an input module stands on the object of an event system");
}

PointerEvent* InputModule::FindPointer(int id) {
  for (const auto& one : _pointers)
    if (one->id == id) return one.get();
  return nullptr;
}

PointerEvent& InputModule::PointerOf(int id) {
  if (PointerEvent* known = FindPointer(id)) return *known;
  _pointers.push_back(std::make_unique<PointerEvent>());
  _pointers.back()->id = id;
  return *_pointers.back();
}

void InputModule::UpdateModule() {
  _retired.clear();
  if (!Input::HasFocus()) return LetGo();
  _lastMousePosition = _mousePosition;
  _mousePosition = Input::MousePosition();
}

// Another window has come up. What was held is no click, and its real release will not be seen.
void InputModule::LetGo() {
  for (size_t i = 0; i < _pointers.size(); ++i) {
    PointerEvent& pointer = *_pointers[i];
    pointer.isClickEligible = false;
    if (pointer.rawPressed || pointer.dragged) Release(pointer, pointer.id >= 0);
  }
}

bool InputModule::ShouldActivateModule() const {
  const auto pushed = [](const std::string& axis) { return std::abs(Input::RawAxis(axis)) > 1e-6f; };
  return IsRunning() && (_forceModuleActive || Input::IsButtonDown(_submitButton) ||
                         Input::IsButtonDown(_cancelButton) || pushed(_horizontalAxis) || pushed(_verticalAxis) ||
                         _mousePosition != _lastMousePosition || !Input::Touches().empty());
}

void InputModule::ActivateModule() {
  if (!Input::HasFocus()) return;
  _activated = true;
  _mousePosition = _lastMousePosition = Input::MousePosition();
  EventSystem& system = System();
  if (!system.Selected()) system.Select(system.FirstSelected());
}

void InputModule::DeactivateModule() {
  _activated = false;
  for (const auto& pointer : _pointers) Enter(*pointer, nullptr);
  std::move(_pointers.begin(), _pointers.end(), std::back_inserter(_retired));
  _pointers.clear();
  System().Select(nullptr);
}

void InputModule::OnDisabled() {
  if (_activated) DeactivateModule();
}

void InputModule::Process() {
  if (!Input::HasFocus()) return;
  const bool used = SendUpdateSelected();
  bool anyTouch = false;
  ProcessTouches(anyTouch);
  if (!anyTouch && Input::HasMouse()) ProcessMouse();
  if (System().SendsNavigationEvents() && !used && !SendMove()) SendSubmit();
}

void InputModule::Aim(PointerEvent& pointer, const glm::vec2& position) {
  pointer.delta = position - pointer.position;
  pointer.position = position;
  pointer.current = EventSystem::Raycast(position);
}

void InputModule::ProcessTouches(bool& any) {
  for (const Touch& touch : Input::Touches()) {
    if (touch.isIndirect || touch.isMouse) continue;  // the mouse has its own record, and hovers
    any = true;
    const bool isNew = !FindPointer(touch.id);
    PointerEvent& pointer = PointerOf(touch.id);
    if (isNew) pointer.position = touch.position;
    Aim(pointer, touch.position);
    const bool released = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
    if (touch.phase == TouchPhase::Began) Press(pointer, true);
    if (!released) {
      Move(pointer);
      Drag(pointer);
      continue;
    }
    Release(pointer, true);
    std::erase_if(_pointers, [&](const auto& one) { return one.get() == &pointer; });
  }
}

void InputModule::ProcessMouse() {
  PointerEvent& left = PointerOf(PointerEvent::kMouseLeft);
  Aim(left, _mousePosition);
  left.scroll = Input::MouseScroll();
  for (const Button& one : kButtons) {
    PointerEvent& pointer = PointerOf(one.pointer);
    const int index = int(one.button);
    pointer.button = one.button;
    pointer.delta = left.delta;
    pointer.position = left.position;
    pointer.current = left.current;
    if (Input::IsMouseDown(index)) Press(pointer, false);
    if (Input::IsMouseUp(index)) Release(pointer, false);
    if (&pointer == &left) Move(pointer);
    Drag(pointer);
  }
  if (left.scroll != glm::vec2(0)) DeliverUp(left.current.object.Get(), &IScrollHandler::OnScroll, left);
}

bool InputModule::SendUpdateSelected() {
  SelectionEvent event;
  Deliver(System().Selected(), &IUpdateSelectedHandler::OnUpdateSelected, event);
  return event.isUsed;
}

// A popup may have covered it meanwhile, or its own one may be gone.
SceneObject* InputModule::SelectedWithinReach() const {
  SceneObject* selected = System().Selected();
  const Selectable* control = selected ? selected->Get<Selectable>() : nullptr;
  if (control && !control->IsWithinReach()) System().Select(nullptr);
  return System().Selected();
}

bool InputModule::SendMove() {
  const auto read = [](const std::string& axis) {
    const float value = Input::RawAxis(axis);
    return Input::IsButtonDown(axis) && value != 0 ? std::copysign(1.f, value) : value;
  };
  const glm::vec2 vector(read(_horizontalAxis), read(_verticalAxis));
  if (std::abs(vector.x) < 1e-6f && std::abs(vector.y) < 1e-6f) {
    _moveCount = 0;
    return false;
  }
  const bool isSimilar = glm::dot(vector, _lastMove) > 0;
  const float wait = isSimilar && _moveCount == 1 ? _repeatDelay : 1 / _inputActionsPerSecond;
  const double now = Time::Unscaled();
  if (now <= _lastMoveTime + double(wait)) return false;

  MoveEvent event;
  event.vector = vector;
  event.direction = DirectionOf(vector);
  if (event.direction == MoveDirection::None) {
    _moveCount = 0;
    return false;
  }
  System().ShowSelection(true);
  if (!SelectedWithinReach()) {
    if (Selectable* first = Selectable::FindFirst()) System().Select(&first->Owner());
    event.isUsed = true;
  }
  if (!event.isUsed) Deliver(System().Selected(), &IMoveHandler::OnMove, event);
  _moveCount = isSimilar ? _moveCount + 1 : 1;
  _lastMoveTime = now;
  _lastMove = vector;
  return event.isUsed;
}

bool InputModule::SendSubmit() {
  SelectionEvent event;
  const bool isSubmitted = Input::IsButtonDown(_submitButton), isCancelled = Input::IsButtonDown(_cancelButton);
  if (isSubmitted && !SelectedWithinReach())
    if (Selectable* main = Selectable::FindMain()) System().Select(&main->Owner());
  if ((!isSubmitted && !isCancelled) || !SelectedWithinReach()) return false;
  if (isSubmitted) Deliver(System().Selected(), &ISubmitHandler::OnSubmit, event);
  if (isCancelled) Deliver(System().Selected(), &ICancelHandler::OnCancel, event);
  return event.isUsed;
}

}  // namespace engine
