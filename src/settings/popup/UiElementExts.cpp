/*
 * Connects a row's button, switch and slider to the action, state or value that its configuration
 * offers. ShowWithData runs only when the configuration has the fitting type, and what it hears
 * through _shown ends with the next hide. The slider also follows the state of the row's switcher,
 * if there is one.
 */
#include "settings/popup/UiElementExts.h"

#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "screens/CanvasVisualUtils.h"
#include "settings/popup/CommonSettingsUiController.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(ClickableUiElementExt)
REGISTER(SwitcherUiElementExt)
REGISTER(SliderUiElementExt)

void ClickableUiElementExt::ShowWithData() { _shown.Hear(_button->onClick, this, &ClickableUiElementExt::Click); }
void ClickableUiElementExt::Click() {
  const std::string& action = UiElement().Config()->AnalyticsName;
  // Without a visual or an action name nothing is sent, but the action below still runs.
  if (ICanvasVisual* visual = UiElement().Controller()->VisualRoot(); visual && !action.empty())
    CanvasVisualUtils::SendAction(*visual, action);
  Data().Action();
}

void SwitcherUiElementExt::Create(CommonSettingsUiElement& uiElement) {
  DataUiElementExt::Create(uiElement);
  _changeStateSequence.Create();
}

void SwitcherUiElementExt::ShowWithData() {
  _state = Data().StateController();
  if (!_state) return;
  _shown.Hear(_state->OnStateChangedEvent(), this, &SwitcherUiElementExt::OnStateChanged);
  Refresh();
  // The present state appears at once; only later changes play the sequence.
  if (_state->StateValue())
    _changeStateSequence.ForceShow();
  else
    _changeStateSequence.ForceHide();
}

void SwitcherUiElementExt::HideWithData() { _changeStateSequence.Close(); }

void SwitcherUiElementExt::OnStateChanged(bool isOn) {
  if (isOn)
    _changeStateSequence.Show({this, &SwitcherUiElementExt::Refresh});
  else
    _changeStateSequence.Hide({this, &SwitcherUiElementExt::Refresh});
}

void SwitcherUiElementExt::Refresh() {
  // Reads the state anew, so a callback that comes late shows what holds now and not what held
  // when its sequence began.
  if (_switchable && _state) _switchable->SwitchActivity(_state->StateValue());
}

void SliderUiElementExt::Create(CommonSettingsUiElement& uiElement) {
  DataUiElementExt::Create(uiElement);
  // Looked up by type, so the order of the extensions does not matter. Its State() is asked for
  // only from the show on, when the switcher has its data too.
  _switcher = uiElement.TryGetExt<SwitcherUiElementExt>();
}

void SliderUiElementExt::ShowWithData() {
  _value = Data().SliderValue();
  if (!_value) return;
  _shown.Hear(_slider->onValueChanged, this, &SliderUiElementExt::OnSliderMoved);
  _shown.Hear(_value->OnValueChangedEvent, this, &SliderUiElementExt::RefreshUi);
  if (_switcher && _switcher->State())
    _shown.Hear(_switcher->State()->OnStateChangedEvent(), this, &SliderUiElementExt::OnStateChanged);
  RefreshUi(_value->Value());
}

void SliderUiElementExt::HideWithData() {
  if (!_value) return;
  if (!_switcher || !_switcher->State()) return;
  OnStateChanged(_switcher->State()->StateValue());
}

void SliderUiElementExt::OnSliderMoved(float value) {
  if (_canApplyNewValue) _value->SetValue(value);
}

// Only the display drops to 0; _value keeps its number, which comes back when the state is on
// again.
void SliderUiElementExt::OnStateChanged(bool isOn) { RefreshUi(isOn ? _value->Value() : 0); }

void SliderUiElementExt::RefreshUi(float value) {
  // Setting the slider can raise onValueChanged. Without this flag, showing 0 for a switched-off
  // row would overwrite the stored value.
  _canApplyNewValue = false;
  _slider->SetValue(value);
  _canApplyNewValue = true;
  // Searches from the end for the last entry that starts at or below the value: with entries at 0,
  // 0.3 and 0.7, a value of 0.5 takes the one at 0.3. Below the lowest entry, or with no entries,
  // the sprite stays as it was.
  const auto info = std::find_if(_infos.rbegin(), _infos.rend(), [&](const auto& one) { return one.Value <= value; });
  if (info != _infos.rend() && _infoImage) _infoImage->SetSprite(info->Sprite);
}

}  // namespace game
