#include "ui/pointer/GameInputModule.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/events/EventSystem.h"

namespace game {

REGISTER(GameInputModule)
REGISTER(PenetrationButtonListener)

Event<>& GameInputModule::OnMouseRelease() {
  static Event<> event;
  return event;
}

void PenetrationButtonListener::OnPointerDown(PointerEvent& event) {
  ButtonListener::OnPointerDown(event);
  if (Graphic* graphic = GetGraphics()) graphic->SetRaycastTarget(false);
  _position = event.position;
  _raycastCache.clear();
  EventSystem::RaycastAll(event.position, _raycastCache);
  _isProcessPenetration = !_raycastCache.empty();
  if (_isProcessPenetration) GameInputModule::OverridePressResult = _raycastCache.front();
  GameInputModule::OnMouseRelease().Add(this, &PenetrationButtonListener::OnMouseRelease);
}

void PenetrationButtonListener::OnMouseRelease() {
  GameInputModule::OnMouseRelease().Remove(this, &PenetrationButtonListener::OnMouseRelease);
  if (Graphic* graphic = GetGraphics()) graphic->SetRaycastTarget(true);
  if (!std::exchange(_isProcessPenetration, false)) return;
  PointerEvent event;
  event.position = _position;
  Deliver(&Owner(), &IPointerUpHandler::OnPointerUp, event);
  Deliver(&Owner(), &IPointerClickHandler::OnPointerClick, event);
}

void PenetrationButtonListener::OnDisabled() {
  if (Graphic* graphic = GetGraphics()) graphic->SetRaycastTarget(true);
}

}  // namespace game
