#include "audio/effects/AudioEffectsConfig.h"

namespace game {

REGISTER(AudioEffectExtBase)
REGISTER(AudioEffectsConfig)

}  // namespace game
