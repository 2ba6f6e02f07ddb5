#include "characters/exts/ImmortalOutsideCameraCharacterExt.h"

#include "characters/Character.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(ImmortalOutsideCameraCharacterExt)

void ImmortalOutsideCameraCharacterExt::InitializeImpl() {
  _camera = Character().Level()->CameraController()->CurrentCamera();
  _rootPoint = Character().Root();
  _isActive = true;
  _heard.Hear(Character().Level()->OnLevelFinished, this, &ImmortalOutsideCameraCharacterExt::LevelFinished);
}

void ImmortalOutsideCameraCharacterExt::Refresh(float) {
  if (!_isActive) return;
  const glm::vec3 place = _camera->WorldToViewport(_rootPoint->Position());
  Character().SetImmortally(ImmortalReasons::OutOfSight,
                            _xViewPort.IsOutside(place.x) || _yViewPort.IsOutside(place.y));
}

}  // namespace game
