#include "levels/camera/NearScenery.h"

#include "core/config/GameContainer.h"
#include "engine/render/Camera.h"

namespace game {

REGISTER(NearScenery)

void NearScenery::OnLateFrame() {
  const Camera* camera = GameContainer::Instance().MainCamera();
  if (!camera) return;
  const float up = (camera->GetTransform().Position().z - _sunkAt) / (_upFrom - _sunkAt);
  const glm::vec3 place = GetTransform().LocalPosition();
  GetTransform().SetLocalPosition({place.x, _depth * (std::clamp(up, 0.f, 1.f) - 1), place.z});
}

}  // namespace game
