#include "modes/arena/ArenaTutorials.h"

#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ArenaButtonComponent.h"
#include "modes/arena/screens/ArenaMenuScreen.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"
#include "tutorials/CommonTutorialConfig.h"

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
  _menuScreen->OnShownGlobal.Add(this, &ShowArenaTutorialExt::CalculateStep);
  _menuScreen->OnHideGlobal.Add(this, &ShowArenaTutorialExt::CalculateStep);
  GameStateManager::Instance().OnGameStateChanged.Add(this, &ShowArenaTutorialExt::StateChanged);
}
void ShowArenaTutorialExt::UnsubscribeShowed() {
  TutorialExt::UnsubscribeShowed();
  GameStateManager::Instance().OnGameStateChanged.Remove(this, &ShowArenaTutorialExt::StateChanged);
  if (!_menuScreen) return;
  _menuScreen->OnShownGlobal.Remove(this, &ShowArenaTutorialExt::CalculateStep);
  _menuScreen->OnHideGlobal.Remove(this, &ShowArenaTutorialExt::CalculateStep);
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
  _arenaMenuPopup->OnShownGlobal.Add(this, &FightArenaTutorialExt::CalculateStep);
  _arenaMenuPopup->OnHideGlobal.Add(this, &FightArenaTutorialExt::CalculateStep);
  ArenaGameStateEntity::Instance().OnStartFight.Add(this, &FightArenaTutorialExt::FightStarted);
  GameStateManager::Instance().OnGameStateChanged.Add(this, &FightArenaTutorialExt::StateChanged);
}
void FightArenaTutorialExt::UnsubscribeShowed() {
  TutorialExt::UnsubscribeShowed();
  GameStateManager::Instance().OnGameStateChanged.Remove(this, &FightArenaTutorialExt::StateChanged);
  if (ArenaGameStateEntity::IsCreated())
    ArenaGameStateEntity::Instance().OnStartFight.Remove(this, &FightArenaTutorialExt::FightStarted);
  if (!_arenaMenuPopup) return;
  _arenaMenuPopup->OnShownGlobal.Remove(this, &FightArenaTutorialExt::CalculateStep);
  _arenaMenuPopup->OnHideGlobal.Remove(this, &FightArenaTutorialExt::CalculateStep);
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
