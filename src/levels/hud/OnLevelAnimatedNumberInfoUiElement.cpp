#include "levels/hud/OnLevelAnimatedNumberInfoUiElement.h"

#include "levels/model/CommonLevel.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(OnLevelAnimatedNumberInfoUiElement)

void OnLevelAnimatedNumberInfoUiElement::InitializeImpl() {
  if (CommonLevel* level = LevelsManager::Instance().GetCurrentLevel())
    level->OnLevelDisposed.Add(this, &OnLevelAnimatedNumberInfoUiElement::Dispose);
}

void OnLevelAnimatedNumberInfoUiElement::Dispose() {
  AnimatedNumberInfoUiElement::Dispose();
  CommonLevel* level = LevelsManager::IsCreated() ? LevelsManager::Instance().GetCurrentLevel() : nullptr;
  if (level) level->OnLevelDisposed.Remove(this, &OnLevelAnimatedNumberInfoUiElement::Dispose);
}

}  // namespace game
