#include "modes/arena/ArenaTutorials.h"

#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ArenaButtonComponent.h"
#include "modes/arena/screens/ArenaMenuScreen.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(ShowArenaTutorialExt)
REGISTER(FightArenaTutorialExt)

// ---- In the menu

bool ShowArenaTutorialExt::CanActivate() const {
  const ArenaGameStateEntity& arena = ArenaGameStateEntity::Instance();
  return TutorialExt::CanActivate() && arena.IsActiveEvent.Value() && !arena.IsInvitationDeclined;
}

void ShowArenaTutorialExt::SubscribeShowed() {
  TutorialExt::SubscribeShowed();
  _menuScreen = ScreensManager::Instance().GetScreen<MenuScreen>();
  _arenaButton = _menuScreen->Owner().GetInTree<ArenaButtonComponent>();
  _shown.Hear(_menuScreen->OnShownGlobal, this, &ShowArenaTutorialExt::CalculateStep);
  _shown.Hear(_menuScreen->OnHideGlobal, this, &ShowArenaTutorialExt::CalculateStep);
  _shown.Hear(GameStateManager::Instance().OnGameStateChanged, this, &ShowArenaTutorialExt::StateChanged);
}

void ShowArenaTutorialExt::StateChanged(GameState state) {
  if (state == GameState::Game) ArenaGameStateEntity::Instance().IsInvitationDeclined = true;
  if (state == GameState::Revive) HideTutorial();
}

void ShowArenaTutorialExt::CalculateStep() { SetStep(ShowButtomStep); }

void ShowArenaTutorialExt::RefreshTutorialInfoImpl() {
  if (_arenaButton) StepInfo(ShowButtomStep).Position = _arenaButton->GetTransform().Position();
}

// ---- In the lobby

void FightArenaTutorialExt::SubscribeShowed() {
  TutorialExt::SubscribeShowed();
  _arenaMenuPopup = ScreensManager::Instance().GetScreen<ArenaMenuScreen>();
  _shown.Hear(_arenaMenuPopup->OnShownGlobal, this, &FightArenaTutorialExt::CalculateStep);
  _shown.Hear(_arenaMenuPopup->OnHideGlobal, this, &FightArenaTutorialExt::CalculateStep);
  _shown.Hear(ArenaGameStateEntity::Instance().OnStartFight, this, &FightArenaTutorialExt::FightStarted);
  _shown.Hear(GameStateManager::Instance().OnGameStateChanged, this, &FightArenaTutorialExt::StateChanged);
}

void FightArenaTutorialExt::StateChanged(GameState state) {
  if (state == GameState::Menu) HideTutorial();
}

void FightArenaTutorialExt::FightStarted() {
  CommonTutorialManager::Instance().CompleteTutorial(*_showArenaTutorialConfig, true);
  CompleteAndHide();
}

void FightArenaTutorialExt::CalculateStep() { SetStep(ShowButtomStep); }

void FightArenaTutorialExt::RefreshTutorialInfoImpl() {
  if (_arenaMenuPopup) StepInfo(ShowButtomStep).Position = _arenaMenuPopup->FightButton()->GetTransform().Position();
}

}  // namespace game
