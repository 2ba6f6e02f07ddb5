#include "levels/hud/LevelNumberUiElements.h"

#include "core/config/GameContainer.h"
#include "levels/provider/LevelsManager.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(LevelNumberUiElementBase)
REGISTER(CompletedLevelsNumberUiElement)
REGISTER(LevelIndexUiElement)

void LevelNumberUiElementBase::Show() {
  _levelText->SetText(_shouldUseCustomFormat ? _customFormat : GameContainer::Instance().TextsSettings()->LevelFormat,
                      Index() + _offset);
}

int CompletedLevelsNumberUiElement::Index() const {
  return LevelsManager::Instance().Provider().Save().CompletedLevelsCount.Value();
}

int LevelIndexUiElement::Index() const {
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  return level ? level->LevelIndex() : 0;
}

}  // namespace game
