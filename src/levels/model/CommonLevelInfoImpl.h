#pragma once
#include "core/Engine.h"

namespace game {

class CommonLevelInfo;
class CommonLocationInfo;
class CommonLocationsSettings;

/// What one kind of level says of itself beyond what all levels do, as the arenas do. It stands in the level's template
/// and is copied to the level's entry in its location.
class CommonLevelInfoImpl : public Object {
  FIELDS(CommonLevelInfoImpl, Object, Name)
 public:
  std::string Name;

  /// The template's own one gives the name.
  void Refresh(const CommonLocationsSettings& asset, const CommonLocationInfo& location, CommonLevelInfo& levelInfo);

 protected:
  virtual void RefreshImpl(const CommonLocationsSettings& asset, const CommonLocationInfo& location,
                           CommonLevelInfo& levelInfo) = 0;
};

}  // namespace game
