#include "audio/AudioSystemUnit.h"

#include "engine/sound/Mixer.h"
#include "engine/sound/SoundClip.h"

namespace game {

REGISTER(AudioSystemUnitExt)
REGISTER(AudioSystemUnit)

AudioSystemUnitExt::~AudioSystemUnitExt() = default;

}  // namespace game
