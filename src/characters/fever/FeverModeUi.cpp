#include "characters/fever/FeverModeUi.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "ui/animation/DynamicUiElement.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(FeverModeActivationUiImpl)
REGISTER(FeverModeActivationUiNone)
REGISTER(FeverModeActivationUiBar)
REGISTER(FeverModeActivationUiTimeLeft)
REGISTER(FeverModeUiElement)
REGISTER(FeverModeScreenUiElement)

void FeverModeActivationUiImpl::Initialize(TimerBase& timer) {
  _timer = &timer;
  _heard.Hear(timer.OnTick, this, &FeverModeActivationUiImpl::Refresh);
  Refresh();
}
void FeverModeActivationUiImpl::Dispose() {
  _heard.End();
  _timer = nullptr;
}

void FeverModeActivationUiBar::Refresh() {
  if (!Timer()) return;
  const float elapsed = Timer()->CurrentValue() / Timer()->EndValue();
  _barImage->SetFillAmount(_from1To0 ? 1 - elapsed : elapsed);
}

void FeverModeActivationUiTimeLeft::Refresh() {
  if (!Timer()) return;
  const float left = Timer()->EndValue() - Timer()->CurrentValue();
  _text->SetText(_textFormat, FormatNumber(left, _numberFormat));
}

void FeverModeUiElement::CreateSetup() {
  _hasActivationDynamic = _activateDynamic && _activateHideDynamic;
  if (_activateDynamic) _activateDynamic->Setup();
  if (_activateHideDynamic) _activateHideDynamic->Setup();
}

void FeverModeUiElement::Initialize(FeverModeInfo& info) {
  _info = &info;
  _heard.Hear(info.OnProgressUpdated, this, &FeverModeUiElement::ProgressUpdated);
  _heard.Hear(info.OnReadyToActivate, this, &FeverModeUiElement::ReadyToActivate);
  _heard.Hear(info.OnActivated, this, &FeverModeUiElement::Activated);
  _heard.Hear(info.OnFinished, this, &FeverModeUiElement::Finished);
  _heard.Hear(info.OnActivationCountEmptied, this, &FeverModeUiElement::CountEmptied);
  if (_activateButton) _heard.Hear(_activateButton->onClick, this, &FeverModeUiElement::Click);
  // It may have been filled, or be burning, since this was last shown.
  _activateSwitchable->SwitchActivity(info.IsActive());
  if (info.IsActive()) _activationImpl->Initialize(*info.ActivationTimer());
  _emptySwitchable->SwitchActivity(!info.CanActivate() && !info.IsActive());
  ProgressUpdated();
}

void FeverModeUiElement::Dispose() {
  _heard.End();
  _activationImpl->Dispose();
  _info = nullptr;
}

void FeverModeUiElement::Click() {
  if (_info->AllowActivation()) _info->Activate();
}
void FeverModeUiElement::ProgressUpdated() {
  _progressImage->SetFillAmount(_info->RelativeValue());
  _readyActivateSwitchable->SwitchActivity(_info->AllowActivation());
}
void FeverModeUiElement::ReadyToActivate() { _readyActivateSwitchable->SwitchActivity(true); }
void FeverModeUiElement::CountEmptied() { _emptySwitchable->SwitchActivity(true); }

void FeverModeUiElement::Activated() {
  _activationImpl->Initialize(*_info->ActivationTimer());
  _readyActivateSwitchable->SwitchActivity(false);
  _activateSwitchable->SwitchActivity(true);
  if (_hasActivationDynamic)
    _activateDynamic->StartAnimation(AnimationTargetValueType::Start, AnimationTargetValueType::Target);
}

void FeverModeUiElement::Finished() {
  _activationImpl->Dispose();
  _readyActivateSwitchable->SwitchActivity(false);
  if (!_hasActivationDynamic) return _activateSwitchable->SwitchActivity(false);
  _activateHideDynamic->StartAnimation(
      AnimationTargetValueType::Start, AnimationTargetValueType::Target,
      {this, [this] { _activateSwitchable->SwitchActivity(_info && _info->IsActive()); }});
}

void FeverModeScreenUiElement::Show() {
  const auto* info = dynamic_cast<IFeverModeScreenInfo*>(VisualRoot()->ShowData().get());
  if (info && info->FeverModeInfo) Initialize(*info->FeverModeInfo);
}

}  // namespace game
