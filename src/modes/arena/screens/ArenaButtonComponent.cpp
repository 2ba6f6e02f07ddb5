/*
 * Shows the way into the arena according to the player's progress. The button follows two separate
 * signals: the config's conditions decide whether it is seen, and the lobby's IsActiveEvent which
 * of its two looks it has. Create listens to the first, Show to the second, and Show also
 * refreshes both. The other components check a number of completed levels and open the popup for a
 * locked arena.
 */
#include "modes/arena/screens/ArenaButtonComponent.h"

#include "core/save/CorvanelSave.h"
#include "modes/arena/ArenaModeManagerConfig.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ArenaPopups.h"
#include "profile/StatisticsData.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ArenaButtonComponent)
REGISTER(ArenaConditionUiElement)
REGISTER(LockArenaButton)

void ArenaButtonComponent::Create() {
  _arenaManager = &ArenaGameStateEntity::Instance();
  CommonConditionsUtils::AddListener(_arenaManager->Config().ShowButtonConditions,
                                     {this, &ArenaButtonComponent::ConditionsChanged});
}

void ArenaButtonComponent::Show() {
  _shown.Hear(_arenaManager->IsActiveEvent.OnValueChangedEvent, this, &ArenaButtonComponent::ActivityChanged);
  // Applied by hand, so that the look is right even if the value does not change after this.
  ActivityChanged(_arenaManager->IsActiveEvent.Value());
  ConditionsChanged();
}

void ArenaButtonComponent::ConditionsChanged() {
  if (_button)
    _button->SetActive(CommonConditionsUtils::IsConditionsSuccess(_arenaManager->Config().ShowButtonConditions));
}
void ArenaButtonComponent::ActivityChanged(bool isActive) {
  if (_arenaActiveSwitchable) _arenaActiveSwitchable->SwitchActivity(isActive);
}

void ArenaConditionUiElement::Show() {
  const auto* statistics = CorvanelSave::Instance().GetData<LocalStatisticsData>();
  // Without saved statistics the element stays hidden. With a threshold of 1, no completed level
  // hides it and the first one shows it.
  Owner().SetActive(statistics && statistics->CompletedArenaLevelsCount >= _arenaWinsToShow);
}

void LockArenaButton::Click() { ScreensManager::Instance().ShowPopup<LockArenaPopup>(); }

}  // namespace game
