/*
 * Leads from the choice of a prize to the way on. SetupRewards shows the prizes; choosing one
 * disposes their panel, stops presses and starts the closing animation, whose event activates the
 * play panel and allows presses again. SetupPlay therefore has to come before the case has closed.
 */
#include "meta/rewardsCase/MenuRewardsCase.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"
#include "engine/physics/Physics.h"
#include "levels/camera/CameraHelpers.h"

namespace game {

REGISTER(ClickableButtonsController)
REGISTER(MenuCaseAnimatorHandler)
METHOD(MenuCaseAnimatorHandler, OnClose)
REGISTER(MenuRewardsCase)

void ClickableButtonsController::Press() {
  const Camera* camera = CameraUtils::GetCamera(ProjectCameraType::Default);
  const auto hit = camera ? ScenePointer::Hit(*camera, _rayDistance, _clickableLayers) : std::nullopt;
  auto* element = hit ? hit->collider->Owner().Get<PanelItemElement>() : nullptr;
  if (element && element->ShouldTrackClick()) Hold(*element);
}

void MenuRewardsCase::SetupRewards(RewardsFactoryPanelItemSetupInfo& info) {
  // It may still be closing over the prizes before these; nothing has been taken from the new ones.
  _closing.End();
  // The old listeners go before new ones are added, or a second setup would hear each choice
  // twice.
  DisposeItem(*_rewardsPanel);
  _rewardsPanel->Setup(info);
  _rewardsPanel->Initialize();
  _rewardsPanel->OnSelected.Add(this, &MenuRewardsCase::RewardSelected);
  _rewardsPanel->Activate();
}

// Not activated here: the play panel waits for CaseClosed.
void MenuRewardsCase::SetupPlay(PlayFactoryPanelItemSetupInfo& info) {
  DisposeItem(*_playPanelItem);
  _playPanelItem->Setup(info);
  _playPanelItem->Initialize();
  _playPanelItem->OnSelected.Add(this, &MenuRewardsCase::PlaySelected);
  _playPanelItem->OnPanelActivated.Add(this, &MenuRewardsCase::PlayActivated);
}

void MenuRewardsCase::SwitchPanelAvailable(bool isActive) {
  _isActive = isActive;
  SwitchClickableActivity(isActive);
}

void MenuRewardsCase::SwitchClickableActivity(bool isActive) {
  // _isActive has the last word: while the panel is unavailable, the call from CaseClosed leaves
  // presses off too.
  if (isActive && _isActive)
    _clickableButtonsController->Initialize();
  else
    _clickableButtonsController->Dispose();
}

void MenuRewardsCase::Dispose() {
  _closing.End();
  DisposeItem(*_rewardsPanel);
  DisposeItem(*_playPanelItem);
}

// Serves both panels, so it takes off the listeners of either kind.
void MenuRewardsCase::DisposeItem(PanelItem& item) {
  item.OnSelected.Remove(this, &MenuRewardsCase::RewardSelected);
  item.OnSelected.Remove(this, &MenuRewardsCase::PlaySelected);
  item.OnPanelActivated.Remove(this, &MenuRewardsCase::PlayActivated);
  item.Dispose();
}

void MenuRewardsCase::RewardSelected(PanelItem& panel, PanelItemElement& element) {
  DisposeItem(panel);
  SwitchClickableActivity(false);
  // Heard before the trigger is set, so that the end of the closing cannot be missed.
  _closing.Hear(_caseAnimatorHandler->OnCaseClosedEvent, this, &MenuRewardsCase::CaseClosed);
  _caseAnimator->SetTrigger(RewardSelectedTrigger);
  OnRewardItemSelected(element.Reward());
}

void MenuRewardsCase::CaseClosed() {
  // One closing counts once: a further event of the clip is not heard until another prize is
  // chosen.
  _closing.End();
  _playPanelItem->Activate();
  SwitchClickableActivity(true);
}

void MenuRewardsCase::PlaySelected(PanelItem& panel, PanelItemElement&) {
  DisposeItem(panel);
  SwitchClickableActivity(false);
}

}  // namespace game
