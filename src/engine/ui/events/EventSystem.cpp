#include "engine/ui/events/EventSystem.h"

#include "engine/loop/Frame.h"
#include "engine/loop/Task.h"
#include "engine/platform/Log.h"
#include "engine/platform/Screen.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/events/InputModule.h"

namespace engine {

REGISTER(EventSystem)

namespace {

std::vector<EventSystem*>& Running() {
  static auto& list = *new std::vector<EventSystem*>;
  return list;
}

}  // namespace

void ReportHandlerError(const SceneObject& object) {
  log::Error("An event for \"{}\": {}", object.PathName(), Describe(std::current_exception()));
}

EventSystem* EventSystem::Current() { return Running().empty() ? nullptr : Running().front(); }
void EventSystem::OnEnabled() { Running().push_back(this); }
void EventSystem::OnDisabled() { std::erase(Running(), this); }

void EventSystem::Select(SceneObject* object) {
  // A handler that selects something else while it is told would leave two objects selected.
  if (_isSelecting || object == _selected.Get()) return;
  _isSelecting = true;
  SelectionEvent event;
  Deliver(_selected.Get(), &IDeselectHandler::OnDeselect, event);
  _selected = object;
  event.isUsed = false;
  Deliver(object, &ISelectHandler::OnSelect, event);
  _isSelecting = false;
}

void EventSystem::ShowSelection(bool show) {
  if (std::exchange(_showsSelection, show) == show) return;
  if (_selected) _selected->EachRunning<Selectable>([](Selectable& one) { one.ShowState(); });
}

void EventSystem::RunFrame() {
  const EventSystem* system = Current();
  if (!system || Frame::IsPaused()) return;
  InputModule* active = nullptr;
  InputModule* next = nullptr;
  system->Owner().EachRunning<InputModule>([&](InputModule& module) {
    module.UpdateModule();
    if (module.IsActivated()) active = &module;
    if (!next && module.ShouldActivateModule()) next = &module;
  });
  if (!active && !next) next = system->Owner().Get<InputModule>();
  if (next && next != active) {
    if (active) active->DeactivateModule();
    next->ActivateModule();
    active = next;
  }
  if (active && active->IsActivated()) active->Process();
}

float EventSystem::DragThresholdInPixels() const {
  const glm::ivec2 size = Screen::Size();
  return _dragThreshold * float(std::min(size.x, size.y)) / 1080;
}

void EventSystem::RaycastAll(const glm::vec2& screenPosition, std::vector<PointerHit>& hits) {
  hits.clear();
  GraphicRaycaster::RaycastAll(screenPosition, hits);
}

PointerHit EventSystem::Raycast(const glm::vec2& screenPosition) {
  static auto& hits = *new std::vector<PointerHit>;
  RaycastAll(screenPosition, hits);
  return hits.empty() ? PointerHit() : hits.front();
}

}  // namespace engine
