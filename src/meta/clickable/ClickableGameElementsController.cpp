#include "meta/clickable/ClickableGameElementsController.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(CommonClickableGameElementsController)

void CommonClickableGameElementsController::Initialize() {
  _canTrackClick = true;
  ClickCamera = CameraUtils::GetCamera(_cameraType);
}

void CommonClickableGameElementsController::Dispose() {
  _canTrackClick = false;
  SendUpEvents();
}

void CommonClickableGameElementsController::SendUpEvents() {
  for (CommonClickableGameElement* element : std::exchange(_pressedElements, {}))
    if (element) element->ButtonUp();
}

void CommonClickableGameElementsController::OnFrame() {
  if (!_canTrackClick) return;
  if (ScenePointer::IsDown()) Press();
  if (ScenePointer::IsUp()) SendUpEvents();
}

void CommonClickableGameElementsController::Press() {
  SceneObject* top = nullptr;
  const auto hit = ScreenUtils::IsPointerOverUIObject(ScenePointer::Position(), top)
                       ? std::nullopt
                       : ScenePointer::Hit(*ClickCamera, _rayDistance, _clickableLayers);
  if (!hit) return OnMissClickEvent();
  auto* element = hit->collider->Owner().Get<CommonClickableGameElement>();
  if (!element || !element->ShouldTrackClick()) return;
  element->ClickCamera = ClickCamera;
  _pressedElements.emplace_back(element);
  element->ButtonDown();
}

}  // namespace game
