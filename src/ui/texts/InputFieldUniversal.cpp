#include "ui/texts/InputFieldUniversal.h"

#include "core/utils/StringUtils.h"
#include "engine/ui/controls/InputField.h"

namespace game {

REGISTER(InputFieldUniversal)

void InputFieldUniversal::TryInitialize() {
  if (std::exchange(_isInitialized, true)) return;
  if (!BindOwn(_inputField)) return;
  _inputField->onValueChanged.Add(this, &InputFieldUniversal::OnFieldChanged);
  _inputField->onEndEdit.Add(this, &InputFieldUniversal::TryTrim);
}

std::string InputFieldUniversal::Text() const {
  const InputField* field = _inputField ? _inputField.Get() : Owner().Get<InputField>();
  if (!field) return "";
  return _isTrim ? StringUtils::Trim(field->GetText()) : field->GetText();
}

void InputFieldUniversal::SetText(const std::string& text) {
  TryInitialize();
  if (_inputField) _inputField->SetText(text);
}

void InputFieldUniversal::OnFieldChanged(const std::string&) {
  TryTrim();
  _onValueChanged(Text());
}

// Not while the player writes: he could never begin a second word.
void InputFieldUniversal::TryTrim() {
  if (_isTrim && !_inputField->IsEditing()) _inputField->SetText(Text());
}

void InputFieldUniversal::ValueChangedAddListener(const Callback<const std::string&>& listener) {
  TryInitialize();
  _onValueChanged.Add(listener);
}
void InputFieldUniversal::ValueChangedRemoveListener(const Callback<const std::string&>& listener) {
  _onValueChanged.Remove(listener);
}

}  // namespace game
