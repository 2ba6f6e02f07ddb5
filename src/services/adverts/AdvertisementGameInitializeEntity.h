#pragma once
#include "core/loading/GameInitializeEntityBase.h"

namespace game {

class AdvertisementManagerConfig;

/// Brings adverts up; done when their network is ready.
class AdvertisementGameInitializeEntity : public GameInitializeEntityBase {
  FIELDS(AdvertisementGameInitializeEntity, GameInitializeEntityBase, _config)
 protected:
  Task<> Load() override;

 private:
  Ref<AdvertisementManagerConfig> _config;
};

}  // namespace game
