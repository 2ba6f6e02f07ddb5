#include "levels/provider/CommonLevelUtils.h"

#include "core/utils/EnumUtils.h"
#include "levels/locations/CommonLocationInfo.h"

namespace game {

void CommonLevelUtils::ApplyLocationSettings(const CommonLocationInfo& location, CommonLevelCreateConfig config) {
  using enum CommonLevelCreateConfig;
  if (EnumUtils::ContainsFlag(config, ApplyLocationSkybox)) Surroundings::Current().sky = location.SkyboxMaterial;
  if (EnumUtils::ContainsFlag(config, ApplyLocationEnvironmentColor)) location.Ambient.Apply();
  if (EnumUtils::ContainsFlag(config, ApplyLocationFog)) RendererUtils::Apply(location.FogConfiguration);
}

}  // namespace game
