#include "levels/model/CommonLevelInfoImpl.h"

#include "levels/locations/CommonLocationsSettings.h"
#include "levels/model/CommonLevel.h"

namespace game {

REGISTER(CommonLevelInfoImpl)

void CommonLevelInfoImpl::Refresh(const CommonLocationsSettings& asset, const CommonLocationInfo& location,
                                  CommonLevelInfo& levelInfo) {
  const CommonLevel* level = levelInfo.Load();
  const CommonLevelInfoImpl* source = level ? level->LevelInfoImpl() : nullptr;
  Name = source ? source->Name : std::string();
  RefreshImpl(asset, location, levelInfo);
}

}  // namespace game
