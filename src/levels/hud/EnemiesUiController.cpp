#include "levels/hud/EnemiesUiController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "levels/hud/GameScreen.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(EnemiesCounterUiElement)
REGISTER(EnemiesUiController)

void EnemiesCounterUiElement::SwitchActivity(bool isActive) { _switchableUiElement->SwitchActivity(isActive); }

void EnemiesCounterUiElement::SetFace(const Character& enemy) {
  if (Sprite* head = enemy.ComboSkinController()->Head(); head && _face) _face->SetSprite(head);
}

void EnemiesUiController::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  _enemies.clear();
  for (const auto& enemy : info->Enemies) {
    if (!enemy || !enemy->HealthComponent()->IsAlive()) continue;
    _shown.Hear(enemy->OnKilled, this, &EnemiesUiController::OnEnemyKilled);
    _enemies.emplace_back(enemy);
  }
  _enemiesStart = _enemies.size();
  while (_created.size() < _enemiesStart) _created.emplace_back(&Instantiate(*_counterTemplate, &_spawnRoot->Owner()));
  for (size_t i = 0; i < _created.size(); ++i) {
    _created[i]->Owner().SetActive(i < _enemiesStart);
    if (i < _enemiesStart) _created[i]->SetFace(*_enemies[i]);
  }
  if (_contentSizeFitter) _contentSizeFitter->MarkForRebuild();
  Refresh();
}

void EnemiesUiController::OnEnemyKilled(Character& enemy) {
  std::ranges::replace(_enemies, Ref(&enemy), Ref<Character>());  // his own mark goes out
  Refresh();
}

void EnemiesUiController::Refresh() {
  for (size_t i = 0; i < _enemiesStart; ++i) _created[i]->SwitchActivity(bool(_enemies[i]));
}

}  // namespace game
