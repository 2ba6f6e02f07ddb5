#include "levels/exts/SwitchLevelActivityLevelExt.h"

#include "engine/render/Surroundings.h"
#include "levels/camera/CameraController.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(SwitchLevelActivityLevelExt)

void SwitchLevelActivityLevelExt::SwitchLevelActivity(bool isActive) {
  if (!Level()) return;
  if (CameraController* camera = Level()->CameraController()) camera->Owner().SetActive(isActive);
  if (auto* look = Level()->Owner().GetInTree<SceneLook>(true)) look->Owner().SetActive(isActive);
}

}  // namespace game
