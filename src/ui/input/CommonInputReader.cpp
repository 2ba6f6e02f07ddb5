#include "ui/input/CommonInputReader.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/utils/TextFormat.h"
#include "core/utils/VectorUtills.h"
#include "engine/input/Input.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/events/InputModule.h"

namespace game {

REGISTER(CommonInputReader)

namespace {

/// None once the finger has left the screen.
const PointerEvent* FindPointer(int id) {
  const EventSystem* system = EventSystem::Current();
  InputModule* module = system ? system->Owner().Get<InputModule>() : nullptr;
  return module ? module->FindPointer(id) : nullptr;
}

/// Since it went down there: a later press may have the same id.
bool IsStillHeld(int pointerId, const glm::vec2& pressPosition) {
  if (pointerId < 0 && !Input::IsMouseHeld(PointerEvent::kMouseLeft - pointerId)) return false;
  const PointerEvent* pointer = FindPointer(pointerId);
  return pointer && pointer->pressPosition == pressPosition;
}

}  // namespace

std::string NewInputInfo::ToString() const {
  return fmt::format("FrameDelta:{} RealDelta:{} Direction:{}\nMagnitude:{} MousePosition:{} FullOffset:{}",
                     ToText(FrameDelta), ToText(RealDelta), ToText(Direction), ToText(Magnitude), ToText(MousePosition),
                     ToText(FullOffset));
}

void CommonInputReader::Initialize() {
  if (std::exchange(_isInitialized, true)) return;
  _heard.Hear(ButtonPointerListener::OnDown(), this, &CommonInputReader::OnListenerDown);
  _heard.Hear(ButtonPointerListener::OnUp(), this, &CommonInputReader::OnListenerUp);
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &CommonInputReader::TryUpdate));
  if (!_savedState.PointerId || !IsStillHeld(*_savedState.PointerId, _savedState.PressPosition)) return;
  _currentState = _savedState;
  OnPointerDownEvent(_currentState.SourceInputPosition);
}

void CommonInputReader::Dispose() {
  if (!std::exchange(_isInitialized, false)) return;
  _heard.End();
  _savedState = _currentState;
  OnPointerUp();
}

glm::vec2 CommonInputReader::PointerPosition() const {
  const PointerEvent* pointer = IsPressed() ? FindPointer(*_currentState.PointerId) : nullptr;
  return pointer ? pointer->position : _currentState.PrevPointerPosition;
}

void CommonInputReader::OnListenerDown(const std::string& key, ButtonPointerListener& listener) {
  if (key != _downEventKey || (_useOnlyOneTap && IsDrag()) || listener.PointersCounts() != 1) return;
  BeginDrag(*listener.ProcessPointer());
}

void CommonInputReader::OnListenerUp(const std::string& key, ButtonPointerListener& listener) {
  if (key != _upEventKey || !IsDrag()) return;
  const PointerEvent* next = _useOnlyOneTap ? nullptr : listener.LastPointer();
  if (next && listener.ProcessPointer()->id != _currentState.PointerId) return;
  OnPointerUp();
  if (!next) return;
  const PointerEvent* current = FindPointer(next->id);
  BeginDrag(current ? *current : *next);
}

void CommonInputReader::BeginDrag(const PointerEvent& pointer) {
  _currentState = {pointer.position, pointer.position, pointer.pressPosition, true, pointer.id};
  OnPointerDownEvent(_currentState.SourceInputPosition);
}

void CommonInputReader::OnPointerUp() {
  if (!IsDrag()) return;
  _currentState.IsDrag = false;
  _currentState.PointerId.reset();
  OnPointerUpEvent();
}

void CommonInputReader::TryUpdate() {
  if (!_shouldCalculateDragging || !IsDrag()) return;
  const glm::vec2 position = PointerPosition();
  const glm::vec2 delta = position - _currentState.PrevPointerPosition;
  const float seconds = _updateType == LoopUpdateType::Fixed ? Time::PhysicsStep() : Time::Delta();
  _currentState.PrevPointerPosition += delta * std::clamp(_coefficientOfConvergence * seconds, 0.f, 1.f);
  if (OnDrag.IsEmpty()) return;
  const glm::vec2 offset = position - _currentState.SourceInputPosition;
  OnDrag({.MousePosition = position,
          .FrameDelta = VectorUtills::DirectionOf(delta),
          .RealDelta = delta,
          .Direction = VectorUtills::DirectionOf(offset),
          .FullOffset = offset,
          .Magnitude = glm::length(offset)});
}

}  // namespace game
