#include "levels/exts/SwitchLevelActivityLevelExt.h"

#include "levels/camera/CameraController.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(SwitchLevelActivityLevelExt)

void SwitchLevelActivityLevelExt::SwitchLevelActivity(bool isActive) {
  if (CameraController* camera = Level() ? Level()->CameraController() : nullptr) camera->Owner().SetActive(isActive);
}

}  // namespace game
