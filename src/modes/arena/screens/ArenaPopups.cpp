#include "modes/arena/screens/ArenaPopups.h"

#include "core/time/DelayManager.h"
#include "core/time/TimeManager.h"
#include "flow/LocalGameStateManager.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(LockArenaPopup)
REGISTER(ArenaStartPopup)
REGISTER(ArenaPausePopup)
REGISTER(ArenaPauseButton)

void ArenaStartPopup::ShowFor(float seconds) {
  auto* popup = ScreensManager::Instance().ShowPopup<ArenaStartPopup>(std::make_shared<ArenaStartPopupInfo>());
  if (popup)
    DelayManager::Instance().ExecuteInTime(seconds, {popup, [popup] { ScreensManager::Instance().HidePopup(popup); }});
}

void ArenaPausePopup::ShowImpl() {
  PopupBase::ShowImpl();
  _isLeaving = false;
  _shown.Hear(_leaveButton->OnClickedEvent, this, &ArenaPausePopup::Leave);
  TimeManager::Instance().SetZeroImmediate(Key);
}

void ArenaPausePopup::HideImpl() {
  PopupBase::HideImpl();
  TimeManager::Instance().RemoveTimeScale(Key);
}

void ArenaPausePopup::Leave() {
  if (std::exchange(_isLeaving, true)) return;
  TimeManager::Instance().RemoveTimeScale(Key);
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  const bool isArena = level && level->LevelType() == LevelTypes::Arena;
  GameStateManager::SpecificInstance<LocalGameStateManager>()->ShowTransition(
      isArena ? GameState::Revive : GameState::Menu, {this, &ArenaPausePopup::ClosePopup}, {});
}

void ArenaPauseButton::Click() {
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  if (level && !level->IsLevelFinished()) ScreensManager::Instance().ShowPopup<ArenaPausePopup>();
}

}  // namespace game
