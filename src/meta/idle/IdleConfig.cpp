#include "meta/idle/IdleConfig.h"

#include "audio/AudioSystemUnit.h"
#include "engine/render/particles/ParticleSystem.h"
#include "engine/text/Sprite.h"

namespace game {

REGISTER(IdleConfig)
REGISTER(IdleConfigExt)

const IdleCardConfig* IdleConfig::GetIdleConfig(std::string_view type) const {
  const auto found = std::find_if(idleCardConfigs.begin(), idleCardConfigs.end(),
                                  [&](const IdleCardConfig& config) { return config.idleType == type; });
  return found == idleCardConfigs.end() ? nullptr : &*found;
}

void IdleConfig::OnLoaded() {
  std::vector<bool> taken(idleCardConfigs.size());
  for (const IdleCardConfig& config : idleCardConfigs) {
    const auto place = size_t(config.positionIndex);
    if (place >= taken.size() || taken[place])
      throw std::runtime_error(fmt::format("the card {} has no place of its own: {}", config.idleType, place));
    taken[place] = true;
  }
}

}  // namespace game
