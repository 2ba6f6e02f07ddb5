#include "levels/hud/ArenaPause.h"

#include "core/states/GameStateManager.h"
#include "core/time/TimeManager.h"
#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(ArenaPausePopup)
REGISTER(ArenaPauseButton)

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
  GameStateManager::Instance().ShowTransition(isArena ? GameState::Revive : GameState::Menu,
                                              {this, &ArenaPausePopup::ClosePopup}, {});
}

void ArenaPauseButton::OnFrame() {
  // Not only when he turns away: the fight may begin later.
  if (Input::HasFocus() || ScreensManager::Instance().IsPopupShowed<ArenaPausePopup>()) return;
  if (Button() && Button()->IsInteractable() && Button()->IsWithinReach()) Click();
}

void ArenaPauseButton::Click() {
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  if (level && !level->IsLevelFinished()) ScreensManager::Instance().ShowPopup<ArenaPausePopup>();
}

}  // namespace game
