#include "characters/exts/LightsCharacterExt.h"

#include "characters/Character.h"

namespace game {

REGISTER(LightsCharacterExt)

void LightsCharacterExt::InitializeImpl() { _heard.Hear(Character().OnKilled, this, &LightsCharacterExt::GoOut); }

void LightsCharacterExt::GoOut(game::Character&) {
  for (SceneObject* light : _lights)
    if (light) light->SetActive(false);
}

}  // namespace game
