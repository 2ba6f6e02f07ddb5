/*
 * Fetches the services once, after initialization, and keeps references for the getters in the
 * header.
 */
#include "flow/ConfigCacheManager.h"

#include "audio/AudioSystemManager.h"
#include "core/config/GameContainer.h"
#include "core/events/MulticallLocker.h"
#include "core/time/DelayManager.h"
#include "feedback/HapticManager.h"
#include "levels/provider/LevelsManager.h"

namespace game {

void ConfigCacheManager::PostInitialize() {
  _delayManager = &game::DelayManager::Instance();
  _textsSettings = GameContainer::Instance().TextsSettings();
  _hapticManager = &game::HapticManager::Instance();
  _multicallLockerManager = &game::MulticallLockerManager::Instance();
  _audioSystemManager = &game::AudioSystemManager::Instance();
  // No reference is kept: the call itself is the point, so that the levels manager is there from
  // now on.
  LevelsManager::Instance();
}

}  // namespace game
