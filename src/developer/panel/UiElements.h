#pragma once
#include "core/Engine.h"

namespace engine {
class Button;
class InputField;
class Toggle;
}  // namespace engine

namespace game {

class DropdownUniversal;
class TextUniversal;

/// What a player sees of one row of the developer's panel.
class UiElementBase : public Component {
  FIELDS(UiElementBase, Component, _label)
 public:
  void SetLabel(const std::string& label);
  virtual std::string Value() const { return _value; }
  virtual void SetValue(const std::string& value) { _value = value; }

 private:
  Ref<TextUniversal> _label;
  std::string _value;
};

class UiElementWithButton : public UiElementBase {
  FIELDS(UiElementWithButton, UiElementBase, _applyButton)
 public:
  Event<> OnApplied;
  void OnCreated() override;

 private:
  Ref<Button> _applyButton;
};

class ButtonUiElement : public UiElementWithButton {
  FIELDS(ButtonUiElement, UiElementWithButton)
};

class FieldUiElement : public UiElementWithButton {
  FIELDS(FieldUiElement, UiElementWithButton, _text)
 public:
  std::string Value() const override;
  void SetValue(const std::string& value) override;

 private:
  Ref<InputField> _text;
};

/// Applies each change at once.
class ToggleUiElement : public UiElementWithButton {
  FIELDS(ToggleUiElement, UiElementWithButton, _toggle)
 public:
  std::string Value() const override;
  void SetValue(const std::string& value) override;
  bool ToggleValue() const;
  void SetToggleValue(bool value);
  void OnCreated() override;

 private:
  Ref<Toggle> _toggle;
};

class EnumUiElement : public UiElementWithButton {
  FIELDS(EnumUiElement, UiElementWithButton, _dropdown)
 public:
  DropdownUniversal& Dropdown() const { return *_dropdown; }
  std::string Value() const override;
  void SetValue(const std::string&) override {}
  void SetValues(const std::vector<std::string>& values);

 private:
  Ref<DropdownUniversal> _dropdown;
};

}  // namespace game
