#include "levels/markers/WocUiControllerBase.h"

#include "core/time/DelayManager.h"
#include "engine/ui/RectTransform.h"
#include "levels/markers/WocView.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(WocUiControllerBase)

void WocUiControllerBase::Measure() {
  if (_rootRect) _positionBounds = WocBounds(*_rootRect);
  if (_offscreenRect) _offscreenBounds = WocBounds(*_offscreenRect);
  for (const auto& view : _targetsUi)
    if (view) view->TakeBounds(*this);
}

// The canvas has its new size a frame after the screen.
void WocUiControllerBase::MeasureLater() {
  DelayManager::Instance().ExecuteInOneFrame({this, &WocUiControllerBase::Measure});
}

void WocUiControllerBase::Show() {
  Measure();
  _shown.Hear(ScreensManager::Instance().OnScreenRefresh, this, &WocUiControllerBase::MeasureLater);
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  _targetsController = level ? level->GetWorldObjectConnector<WocConnectorBase>(_type) : nullptr;
  if (!_targetsController) return;
  _shown.Hear(_targetsController->OnTargetAdded, this, &WocUiControllerBase::AddCharacterTarget);
  _shown.Hear(_targetsController->OnTargetRemoved, this, &WocUiControllerBase::RemoveTarget);
  for (IWocTarget* target : std::vector(_targetsController->CurrentTargets()))
    if (target) AddCharacterTarget(*target);
}

void WocUiControllerBase::AddCharacterTarget(IWocTarget& target) {
  WocView* original = Template();
  if (const auto* own = dynamic_cast<IWocOverrideView*>(&target); own && own->OverrideWocView())
    original = own->OverrideWocView();
  if (!original) return;
  WocView& view = Instantiate(*original, _targetsRoot ? &_targetsRoot->Owner() : &Owner());
  if (_isInstantiateAsFirstSibling) view.Owner().SetSiblingIndex(0);
  view.Initialize(target, *this);
  _targetsUi.emplace_back(&view);
}

void WocUiControllerBase::End(WocView& view) {
  view.Dispose();
  Destroy(view.Owner());
}

void WocUiControllerBase::RemoveTarget(IWocTarget& target) {
  std::erase_if(_targetsUi, [&](const Ref<WocView>& view) {
    if (view && view->Target() == &target) End(*view);
    return !view || view->Target() == &target;
  });
}

void WocUiControllerBase::Hide() {
  for (WocView* view : std::exchange(_targetsUi, {}))
    if (view) End(*view);
  IScreenComponent::Hide();
}

}  // namespace game
