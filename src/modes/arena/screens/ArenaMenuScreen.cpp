/*
 * Turns a press of the fight button into a request to the lobby. Click blocks the UI and sets the
 * animator's state to 2; the clip of the press then calls StartFight. When the lobby accepts, its
 * OnStartFight makes the screen switch its controls off.
 */
#include "modes/arena/screens/ArenaMenuScreen.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "screens/ScreensManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ArenaMenuScreen)
REGISTER(ArenaFightButton)
METHOD(ArenaFightButton, StartFight)

void ArenaMenuScreen::ShowImpl() {
  ShopScreen::ShowImpl();
  if (_controls) _controls->SwitchActivity(true);
  _shown.Hear(ArenaGameStateEntity::Instance().OnStartFight, this, &ArenaMenuScreen::FightStarted);
}

void ArenaMenuScreen::FightStarted() {
  if (_controls) _controls->SwitchActivity(false);
}

void ArenaFightButton::SetState(int state) {
  constexpr NameId kState = StateParameter;
  if (_animator) _animator->SetInt(kState, state);
}

void ArenaFightButton::Show() {
  ButtonBase::Show();
  _isPressed = false;
  if (!_animator) return;
  // Returns the animator to its start and applies that pose at once, not at the next update.
  _animator->Rebind();
  _animator->Evaluate(0);
}

void ArenaFightButton::Hide() {
  ButtonBase::Hide();
  // Nobody else lifts the block when the lobby is left before the fight has begun.
  if (std::exchange(_isPressed, false)) ScreensManager::Instance().UnBlockUi(ScreensManager::DefaultKey);
}

void ArenaFightButton::Click() {
  // Further clicks are ignored, so one block is set for the one that Hide lifts.
  if (std::exchange(_isPressed, true)) return;
  ScreensManager::Instance().BlockUi(ScreensManager::DefaultKey);
  SetState(2);
}

void ArenaFightButton::OnPointerEnter(PointerEvent&) {
  // Hovering must not replace state 2, or the clip that calls StartFight could be cut short.
  if (!_isPressed) SetState(1);
}
void ArenaFightButton::OnPointerExit(PointerEvent&) {
  if (!_isPressed) SetState(0);
}

void ArenaFightButton::StartFight() { ArenaGameStateEntity::Instance().StartFight(); }

}  // namespace game
