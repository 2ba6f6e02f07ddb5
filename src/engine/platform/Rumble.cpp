#include "engine/platform/Rumble.h"

#include <SDL.h>

namespace engine {

void Rumble::Play(float heavy, float light, float seconds) {
  if (SDL_WasInit(SDL_INIT_GAMECONTROLLER) == 0 && SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) != 0) return;
  const auto strength = [](float part) { return Uint16(std::clamp(part, 0.f, 1.f) * 0xffff); };
  // Pads come and go; opening one that is open only counts.
  for (int i = 0; i < SDL_NumJoysticks(); ++i)
    if (SDL_IsGameController(i))
      if (SDL_GameController* pad = SDL_GameControllerOpen(i))
        SDL_GameControllerRumble(pad, strength(heavy), strength(light), Uint32(std::max(seconds, 0.f) * 1000));
}

}  // namespace engine
