/*
 * Declares the panel element that changes one currency, and the button it creates for each fixed
 * amount. The element takes its handler from outside and passes it on to those buttons.
 */
#pragma once
#include "developer/panel/UiElements.h"

namespace engine {
class Image;
}

namespace game {

class InputFieldUniversal;
struct ICurrencyHandler;

/// Adds a fixed amount, or takes it away.
class CurrencyValueButton : public Component {
  FIELDS(CurrencyValueButton, Component, _button, _text)
 public:
  // Adds a click handler each time, so call it once per button.
  void Initialize(ICurrencyHandler& handler, double value);

 private:
  Ref<Button> _button;
  Ref<TextUniversal> _text;
};

// One configured amount, offered both as a gain and as a loss.
struct AddCustomInfo {
  VALUE(AddCustomInfo, Value)
  double Value = 0;
};

/// Gives and takes a currency.
class CurrencyUiElement : public UiElementBase {
  FIELDS(CurrencyUiElement, UiElementBase, _currencyIcon, _customValueInfos, _customValueRoot, _customValueTemplate,
         _addMaxValueButton, _clearValueButton, _addValueButton, _setValueButton, _addValueInputField,
         _setValueInputField)
 public:
  ICurrencyHandler* CurrencyHandler = nullptr;  // for the whole run
  void OnFieldsSet() override;
  void OnFirstFrame() override;

 private:
  // Called on the first frame, and again whenever a complex handler announces a refresh.
  void RefreshIcon();

  Ref<Image> _currencyIcon;
  std::vector<AddCustomInfo> _customValueInfos;
  Ref<SceneObject> _customValueRoot;
  // Copied under `_customValueRoot`, twice for each entry of `_customValueInfos`.
  Ref<CurrencyValueButton> _customValueTemplate;
  Ref<Button> _addMaxValueButton;
  Ref<Button> _clearValueButton;
  Ref<Button> _addValueButton;
  Ref<Button> _setValueButton;
  Ref<InputFieldUniversal> _addValueInputField;
  Ref<InputFieldUniversal> _setValueInputField;
};

}  // namespace game
