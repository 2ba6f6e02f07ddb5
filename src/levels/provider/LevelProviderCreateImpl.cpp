/*
 * Registers both creator types; the default one hands its caller sole ownership of a new plain
 * LevelProvider.
 */
#include "levels/provider/LevelProviderCreateImpl.h"

#include "levels/provider/LevelProvider.h"

namespace game {

REGISTER(LevelProviderCreateImpl)
REGISTER(DefaultLevelProviderCreateImpl)

std::unique_ptr<LevelProvider> DefaultLevelProviderCreateImpl::CreateProvider() const {
  return std::make_unique<LevelProvider>();
}

}  // namespace game
