#include "levels/hud/BossHealthBarUiController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "core/utils/MathUtils.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "levels/hud/CharacterHealthBarUi.h"
#include "levels/hud/GameScreen.h"

namespace game {

REGISTER(BossHealthBarUiElement)
REGISTER(BossHealthBarUiController)

void BossHealthBarUiElement::SetSize(float width) { _rootTransform->SetSize(0, width); }

void BossHealthBarUiController::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  if (!info || !info->HasBossBar || info->Enemies.empty()) return;
  Character& boss = *info->Enemies.front();
  const float parts = boss.HealthComponent()->CurrentStartHealth() / _healthOfElement;
  const size_t count = size_t(std::max(1, MathUtils::RoundToInt(parts, ValueRoundType::Round)));
  while (_createdElements.size() < count)
    _createdElements.emplace_back(&Instantiate(*_healthElementTemplate, &_elementsRoot->Owner()));
  for (size_t i = 0; i < _createdElements.size(); ++i) {
    _createdElements[i]->Owner().SetActive(i < count);
    if (i < count) _createdElements[i]->SetSize(_targetSizeRect->Size().x / float(count));
  }
  if (Sprite* head = boss.ComboSkinController()->Head(); head && _face) _face->SetSprite(head);
  _healthBar->Character = &boss;
  _healthBar->ResetHealthBar();
  _healthBar->Initialize();
}

void BossHealthBarUiController::Hide() { _healthBar->Dispose(); }

}  // namespace game
