#include "ui/buttons/Buttons.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "core/states/GameStateManager.h"
#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "feedback/HapticManager.h"
#include "services/SocialManager.h"

namespace game {

REGISTER(FeedbackButton)
REGISTER(ImpactButton)
REGISTER(ImpactScriptableButton)
REGISTER(HapticButton)
REGISTER(AudioButton)
REGISTER(OpenUrlButton)
REGISTER(ChangeGameStateWithTransitionButton)
REGISTER(ChangeGameStateButton)

void FeedbackButton::Create() {
  ButtonBase::Create();
  if (!Button()) return;
  Button()->onClick.Remove(this, &FeedbackButton::SimulateThisClick);  // it may be made anew for each show
  Button()->onClick.Add(this, &FeedbackButton::SimulateThisClick);
}

void ImpactScriptableButton::Click() {
  if (_impact) _impact->Impact();
}
void HapticButton::Click() { HapticManager::Instance().Impact(_impactFeedbackType); }
void AudioButton::Click() { AudioUtils::Play(_clickSound); }
void OpenUrlButton::Click() {
  if (_url) _url->OpenLink();
}

void ChangeGameStateWithTransitionButton::Show() {
  ButtonBase::Show();
  if (!Button()) return;  // told when it was made
  Button()->SetInteractable(false);
  _interactableRoutine = DelayManager::Instance().ExecuteInTime(_turnOnInteractableInTime,
                                                                {this, [this] { Button()->SetInteractable(true); }});
}
void ChangeGameStateWithTransitionButton::Hide() {
  ButtonBase::Hide();
  DelayManager::StopExecuter(_interactableRoutine);
}
void ChangeGameStateWithTransitionButton::Click() { GameStateManager::Instance().ShowTransition(_switchState); }

void ChangeGameStateButton::Show() {
  BindOwn(_button);
  if (_button) _shown.Hear(_button->onClick, this, &ChangeGameStateButton::Click);
}
void ChangeGameStateButton::Click() { GameStateManager::Instance().SetState(_switchState); }

}  // namespace game
