#include "services/adverts/AdvertisementGameInitializeEntity.h"

#include "core/loop/AtMost.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(AdvertisementGameInitializeEntity)

Task<> AdvertisementGameInitializeEntity::Load() {
  if (_config) AdvertisementManager::Config = _config;
  constexpr double kPatience = 1;  // adverts that are ready later are shown later
  co_await AtMost(kPatience, AdvertisementManager::Instance().LoadingAwait());
  co_await GameInitializeEntityBase::Load();
}

}  // namespace game
