#pragma once
#include "core/scene/RendererUtils.h"
#include "levels/locations/CommonLevelInfo.h"

namespace engine {
class Sprite;
}

namespace game {

/// What one game adds to its locations.
class CommonLocationInfoImpl : public Object {
  FIELDS(CommonLocationInfoImpl, Object)
};

/// Levels that are played one after the other in one place, with the look that they share.
class CommonLocationInfo : public Object {
  FIELDS(CommonLocationInfo, Object, LocationName, AnalyticsId, LocationSprite, LocationImpl, Ambient, SkyboxMaterial,
         FogConfiguration, LevelInfos, CameraColor)
 public:
  int Index = 0;             // over all locations, tutorial ones first
  std::string LocationName;  // a term
  std::string AnalyticsId;
  Ref<Sprite> LocationSprite;
  std::unique_ptr<CommonLocationInfoImpl> LocationImpl;
  AmbientConfiguration Ambient;
  Ref<Material> SkyboxMaterial;
  game::FogConfiguration FogConfiguration;
  std::vector<std::unique_ptr<CommonLevelInfo>> LevelInfos;
  Color CameraColor;

  /// Beyond the last one it begins again.
  CommonLevelInfo* LevelByIndex(int index) const;
  void Refresh(int& number, int locationIndex);
  void LocationStart() {}
  void LocationFinished() {}
};

}  // namespace game
