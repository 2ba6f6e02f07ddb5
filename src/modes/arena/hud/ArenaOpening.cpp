#include "modes/arena/hud/ArenaOpening.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "engine/animation/Animator.h"
#include "engine/ui/graphics/Image.h"
#include "levels/hud/GameScreen.h"
#include "modes/arena/fight/LevelArena.h"
#include "modes/arena/fighters/EnemyArenaImplementation.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ArenaEnemyHealthUiElement)
REGISTER(ArenaEnemiesBarUiController)
REGISTER(ArenaNameUiComponent)
REGISTER(LevelTimerUiManager)

void ArenaEnemyHealthUiElement::Initialize(EnemyArenaImplementation& enemy) {
  _avatarImage->SetSprite(enemy.AvatarImage());
  _enemy = &enemy.Character();
  _heard.Hear(_enemy->OnKilled, this, &ArenaEnemyHealthUiElement::Killed);
}
void ArenaEnemyHealthUiElement::Dispose() { _heard.End(); }
void ArenaEnemyHealthUiElement::Killed(Character&) {
  constexpr NameId kIsKilled = "IsKilled";
  _animator->SetBool(kIsKilled, true);
}

void ArenaEnemiesBarUiController::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  for (Character* enemy : info->Enemies) {
    auto* arena = enemy ? dynamic_cast<EnemyArenaImplementation*>(enemy->CharacterImplementation()) : nullptr;
    if (!arena) continue;
    auto& element = Instantiate(*_elementTemplate, &_spawnRoot->Owner());
    element.Initialize(*arena);
    _elements.emplace_back(&element);
  }
}

void ArenaEnemiesBarUiController::Hide() {
  for (ArenaEnemyHealthUiElement* element : std::exchange(_elements, {})) {
    if (!element) continue;
    element->Dispose();
    Destroy(element->Owner());
  }
}

void ArenaNameUiComponent::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  const auto* level = info ? dynamic_cast<LevelArena*>(info->Level.Get()) : nullptr;
  if (!level) return;
  _text->SetPlainText(level->ArenaName(), true);
  if (_opening) _opening->SetActive(level->HasRevive());
}

void LevelTimerUiManager::Show() {
  if (_animator) {
    _animator->Rebind();
    _animator->Evaluate(0);
  }
  AudioUtils::Play(_fightSound);
}

}  // namespace game
