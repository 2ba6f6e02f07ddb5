#include "modes/stealth/StealthTutorials.h"

#include "characters/Character.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "levels/fights/LevelBase.h"
#include "levels/provider/LevelsManager.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/popup/ItemView.h"
#include "modes/stealth/popup/StealthModePopup.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(StealthDragTutorialExt)
REGISTER(ShowStealthTutorialExt)

void StealthDragTutorialExt::CalculateStep() {
  TutorialExt::CalculateStep();
  SetStep(DragStep);
}

void StealthDragTutorialExt::ActivateTutorial() {
  TutorialExt::ActivateTutorial();
  _infoPopup = StealthModeManager::Instance().ShowInfoPopup();
  if (_infoPopup) _infoPopup->OnHideGlobal.Add(this, &StealthDragTutorialExt::PopupHidden);
}

void StealthDragTutorialExt::PopupHidden() {
  _infoPopup->OnHideGlobal.Remove(this, &StealthDragTutorialExt::PopupHidden);
  const auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
  const Character* player = level ? level->Player() : nullptr;
  WeaponBase* weapon = player ? player->CharacterWeaponController()->MainWeapon() : nullptr;
  if (weapon) weapon->SwitchRigidbody(true);
  CompleteAndHide();
}

bool ShowStealthTutorialExt::CanActivate() const {
  const StealthModeManager& manager = StealthModeManager::Instance();
  return TutorialExt::CanActivate() && manager.IsActiveEvent() && !manager.IsInvitationDeclined;
}

void ShowStealthTutorialExt::SubscribeShowed() {
  TutorialExt::SubscribeShowed();
  _stealthButton = ScreensManager::Instance().GetScreen<MenuScreen>()->Owner().GetInTree<StealthModeButtonView>();
  _stealthPopup = ScreensManager::Instance().GetScreen<StealthModePopup>();
  _shown.Hear(_stealthPopup->OnShownGlobal, this, &ShowStealthTutorialExt::CalculateStep);
  _shown.Hear(_stealthPopup->OnHideGlobal, this, &ShowStealthTutorialExt::CalculateStep);
  _shown.Hear(StealthModeManager::Instance().OnStartLevel, this, &ShowStealthTutorialExt::CompleteAndHide);
  _shown.Hear(GameStateManager::Instance().OnGameStateChanged, this, &ShowStealthTutorialExt::StateChanged);
}

void ShowStealthTutorialExt::StateChanged(GameState state) {
  if (state == GameState::Game) StealthModeManager::Instance().IsInvitationDeclined = true;
  if (state != GameState::Menu) HideTutorial();  // other places have lessons of their own
}

void ShowStealthTutorialExt::CalculateStep() {
  TutorialExt::CalculateStep();
  SetStep(ScreensManager::Instance().IsPopupShowed<StealthModePopup>() ? ShowItemStep : ShowButtomStep);
}

void ShowStealthTutorialExt::RefreshTutorialInfoImpl() {
  TutorialExt::RefreshTutorialInfoImpl();
  if (Step() == ShowItemStep) {
    const auto* items = _stealthPopup->ExtController.GetExt<ItemsControllerStealthExt>();
    if (items) StepInfo(ShowItemStep).Position = items->Items().front()->GetTransform().Position();
  } else if (_stealthButton) {
    StepInfo(ShowButtomStep).Position = _stealthButton->GetTransform().Position();
  }
}

}  // namespace game
