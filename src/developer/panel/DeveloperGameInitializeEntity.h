#pragma once
#include "core/loading/GameInitializeEntities.h"

namespace game {

/// Brings the developer's panel, when the program was started with it.
class DeveloperGameInitializeEntity : public AssetGameInitializeEntity {
  FIELDS(DeveloperGameInitializeEntity, AssetGameInitializeEntity)
 protected:
  [[clang::coro_wrapper]] Task<> Load() override;
};

}  // namespace game
