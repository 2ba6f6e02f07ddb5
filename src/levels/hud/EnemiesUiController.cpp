#include "levels/hud/EnemiesUiController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "levels/hud/GameScreen.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(EnemiesCounterUiElement)
REGISTER(EnemiesUiController)

void EnemiesCounterUiElement::SwitchActivity(bool isActive) { _switchableUiElement->SwitchActivity(isActive); }

void EnemiesUiController::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  for (const auto& enemy : info->Enemies) {
    if (!enemy || !enemy->HealthComponent()->IsAlive()) continue;
    enemy->OnKilled.Add(this, &EnemiesUiController::OnEnemyKilled);
    _enemies.emplace_back(enemy);
  }
  _enemiesStart = int(_enemies.size());
  while (int(_created.size()) < _enemiesStart)
    _created.emplace_back(&Instantiate(*_counterTemplate, &_spawnRoot->Owner()));
  for (size_t i = 0; i < _created.size(); ++i) _created[i]->Owner().SetActive(int(i) < _enemiesStart);
  if (_contentSizeFitter) _contentSizeFitter->MarkForRebuild();
  _current = 0;
  Refresh();
}

void EnemiesUiController::Hide() {
  for (const auto& enemy : _enemies)
    if (enemy) enemy->OnKilled.Remove(this, &EnemiesUiController::OnEnemyKilled);
  _enemies.clear();
}

void EnemiesUiController::OnEnemyKilled(Character& enemy) {
  std::erase(_enemies, &enemy);
  enemy.OnKilled.Remove(this, &EnemiesUiController::OnEnemyKilled);
  ++_current;
  Refresh();
}

void EnemiesUiController::Refresh() {
  for (int i = 0; i < _enemiesStart; ++i) _created[size_t(i)]->SwitchActivity(i >= _current);
}

}  // namespace game
