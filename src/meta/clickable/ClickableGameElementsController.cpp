#include "meta/clickable/ClickableGameElementsController.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(CommonClickableGameElementsController)

void CommonClickableGameElementsController::Initialize() {
  ScenePresses::Initialize();
  ClickCamera = CameraUtils::GetCamera(_cameraType);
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
  Hold(*element);
}

}  // namespace game
