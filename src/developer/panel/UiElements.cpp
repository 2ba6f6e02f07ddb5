#include "developer/panel/UiElements.h"

#include "core/utils/TextFormat.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "ui/texts/DropdownUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(UiElementBase)
REGISTER(UiElementWithButton)
REGISTER(ButtonUiElement)
REGISTER(FieldUiElement)
REGISTER(ToggleUiElement)
REGISTER(EnumUiElement)

void UiElementBase::SetLabel(const std::string& label) {
  if (_label) _label->SetPlainText(label, true);
}

void UiElementWithButton::OnCreated() {
  if (_applyButton) _applyButton->onClick.Add(this, [this] { OnApplied(); });
}

std::string FieldUiElement::Value() const { return _text->GetText(); }
void FieldUiElement::SetValue(const std::string& value) { _text->SetText(value); }

void ToggleUiElement::OnCreated() {
  UiElementWithButton::OnCreated();
  _toggle->onValueChanged.Add(this, [this](bool) { OnApplied(); });
}
std::string ToggleUiElement::Value() const { return ToText(ToggleValue()); }
void ToggleUiElement::SetValue(const std::string& value) { SetToggleValue(value == ToText(true)); }
bool ToggleUiElement::ToggleValue() const { return _toggle->IsOn(); }
void ToggleUiElement::SetToggleValue(bool value) {
  const bool isChanged = value != _toggle->IsOn();
  _toggle->SetOn(value);
  if (!isChanged) OnApplied();  // a change tells of itself
}

std::string EnumUiElement::Value() const { return _dropdown->ValueText(); }
void EnumUiElement::SetValues(const std::vector<std::string>& values) { _dropdown->AddOptions(values); }

}  // namespace game
