/*
 * Plays the sound and the haptic of one impact together, once the services exist and the locker
 * lets it through.
 */
#include "feedback/GameImpactInfo.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "feedback/HapticManager.h"
#include "flow/ConfigCacheManager.h"

namespace game {

REGISTER(ImpactInfoAsset)

bool GameImpactInfo::Impact() const {
  if (!ConfigCacheManager::IsCreated()) return false;
  const ConfigCacheManager& services = ConfigCacheManager::Instance();
  // Asked before anything is played, so a refused impact is neither heard nor felt.
  if (!services.MulticallLockerManager().TryPlay(_multicall)) return false;
  if (_sfxUnit) services.AudioSystemManager().Play(_sfxUnit);
  services.HapticManager().Impact(_haptic, _hapticId);
  // True even if there is no sound, or the haptic manager holds the haptic back.
  return true;
}

std::string GameImpactInfo::ToString() const {
  return FormatText("Haptic:{0}/{1} Sfx:{2}", _haptic, _hapticId ? _hapticId->Name() : "",
                    _sfxUnit ? _sfxUnit->Name() : "");
}

}  // namespace game
