#include "services/adverts/AdvertisementGameInitializeEntity.h"

#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(AdvertisementGameInitializeEntity)

Task<> AdvertisementGameInitializeEntity::Load() {
  if (_config) AdvertisementManager::Config = _config;
  co_await AdvertisementManager::Instance().LoadingAwait();
  co_await GameInitializeEntityBase::Load();
}

}  // namespace game
