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
  SwitchRaycastTarget(false);
  _position = event.position;
  _raycastCache.clear();
  EventSystem::RaycastAll(event.position, _raycastCache);
  if (_raycastCache.empty()) return SwitchRaycastTarget(true);  // an ordinary press, whose click needs the target
  GameInputModule::OverridePressResult = _raycastCache.front();
  _heard.Hear(GameInputModule::OnMouseRelease(), this, &PenetrationButtonListener::OnMouseRelease);
}

void PenetrationButtonListener::OnMouseRelease() {
  _heard.End();
  SwitchRaycastTarget(true);
  PointerEvent event;
  event.position = _position;
  Deliver(&Owner(), &IPointerUpHandler::OnPointerUp, event);
  Deliver(&Owner(), &IPointerClickHandler::OnPointerClick, event);
}

// With all that stands on it: a press that stayed there would come back for ever.
void PenetrationButtonListener::SwitchRaycastTarget(bool isTarget) {
  if (!isTarget)
    for (Graphic* graphic : Owner().GetAllInTree<Graphic>())
      if (graphic->IsRaycastTarget()) _passed.emplace_back(graphic);
  for (const auto& graphic : _passed)
    if (graphic) graphic->SetRaycastTarget(isTarget);
  if (isTarget) _passed.clear();
}

}  // namespace game
