#include "levels/hud/OnLevelAnimatedNumberInfoUiElement.h"

#include "levels/model/CommonLevel.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(OnLevelAnimatedNumberInfoUiElement)

void OnLevelAnimatedNumberInfoUiElement::InitializeImpl() {
  if (CommonLevel* level = LevelsManager::Instance().GetCurrentLevel())
    _heard.Hear(level->OnLevelDisposed, this, &OnLevelAnimatedNumberInfoUiElement::Dispose);
}

void OnLevelAnimatedNumberInfoUiElement::Dispose() {
  AnimatedNumberInfoUiElement::Dispose();
  _heard.End();
}

}  // namespace game
