/*
 * Chooses how loading goes: with App::IsDeveloper() the asset entity's Load runs, otherwise the
 * call goes past it to GameInitializeEntityBase::Load.
 */
#include "developer/panel/DeveloperGameInitializeEntity.h"

#include "engine/platform/App.h"

namespace game {

REGISTER(DeveloperGameInitializeEntity)

Task<> DeveloperGameInitializeEntity::Load() {
  return App::IsDeveloper() ? AssetGameInitializeEntity::Load() : GameInitializeEntityBase::Load();
}

}  // namespace game
