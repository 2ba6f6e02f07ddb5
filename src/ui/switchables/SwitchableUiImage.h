#pragma once
#include "engine/maths/Color.h"
#include "ui/IScreenComponent.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

/// A button with two looks. Its owner says what a click does, and which look is right.
class SwitchableUiImage : public Component, public IScreenComponent {
  FIELDS(SwitchableUiImage, Component, _button, _switchableUiElement)
 public:
  using IsActive = Function<bool()>;
  void Initialize(const Callback<>& clickCallback, const IsActive& activeDelegate);
  void Refresh();
  virtual void Refresh(bool isActive);

  void Show() override;

 private:
  void Click();

  Ref<Button> _button;
  Ref<SwitchableUiElementBase> _switchableUiElement;
  Callback<> _clickCallback;
  IsActive _activeDelegate;
};

class SwitchableUiButton : public SwitchableUiImage {
  FIELDS(SwitchableUiButton, SwitchableUiImage, _text, _enabledText, _disabledText, _enabledColor, _disabledColor)
 public:
  using SwitchableUiImage::Refresh;
  void Refresh(bool isActive) override;

 private:
  Ref<Text> _text;
  std::string _enabledText, _disabledText;  // shown as they are
  Color _enabledColor, _disabledColor;
};

}  // namespace game
