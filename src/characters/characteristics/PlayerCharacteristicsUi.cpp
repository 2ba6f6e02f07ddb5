#include "characters/characteristics/PlayerCharacteristicsUi.h"

#include "core/utils/MathUtils.h"
#include "engine/ui/graphics/Image.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(PlayerCharacteristicsUiElement)
REGISTER(PlayerCharacteristicsUiController)

void PlayerCharacteristicsUiElement::Create(const PlayerCharacteristicsConfigEntity& config) {
  _icon->SetSprite(config.Sprite);
  _name->SetText(config.Name);
}

void PlayerCharacteristicsUiElement::Setup(const CurrentPlayerCharacteristicsInfo& info) {
  const float now = info.ClampedValue() / info.Config().MaxValue, next = info.VisibleValue() / info.Config().MaxValue;
  Owner().SetActive(std::abs(info.VisibleValue()) > MathUtils::kTolerance);
  // The one in front shows what is there in any case.
  _currentProgress->SetFillAmount(std::min(now, next));
  _lessProgress->SetFillAmount(now);
  _addProgress->SetFillAmount(next);
}

void PlayerCharacteristicsUiController::Show() {
  const auto* info = dynamic_cast<IPlayerCharacteristicsScreenShowInfo*>(VisualRoot()->ShowData().get());
  IPlayerCharacteristicsManager* manager = info ? info->PlayerCharacteristicsManager.Get() : nullptr;
  if (!manager) return;
  _shown.Hear(manager->OnStatChangedEvent(), this, &PlayerCharacteristicsUiController::StatChanged);
  for (const auto& [type, stat] : manager->PlayerCharacteristics()) {
    Ref<PlayerCharacteristicsUiElement>& element = _created[type];
    if (!element) {
      element = &Instantiate(*_statUiTemplate, _statsRoot);
      element->Create(stat->Config());
    }
    element->Setup(*stat);
  }
}

void PlayerCharacteristicsUiController::StatChanged(CurrentPlayerCharacteristicsInfo& info) {
  if (PlayerCharacteristicsUiElement* element = _created[info.Type()]) element->Setup(info);
}

}  // namespace game
