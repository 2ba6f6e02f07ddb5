#pragma once
#include "settings/popup/CommonSettingsUiElement.h"

namespace engine {
class Button;
class Image;
class Slider;
class Sprite;
}  // namespace engine

namespace game {

class SwitchableUiElementBase;

/// Works with what the row means, when that is a T; else it does nothing.
template <class T>
class DataUiElementExt : public UiElementExt {
 public:
  void Create(CommonSettingsUiElement& uiElement) override {
    UiElementExt::Create(uiElement);
    const CommonSettingsElementConfig* config = uiElement.Config();
    _data = config ? dynamic_cast<T*>(config->Ext.get()) : nullptr;
  }
  void Show() override {
    if (_data) ShowWithData();
  }
  void Hide() override {
    if (_data) HideWithData();
  }

 protected:
  bool HasData() const { return _data; }
  T& Data() const { return *_data; }
  virtual void ShowWithData() {}
  virtual void HideWithData() {}

 private:
  Ref<T> _data;
};

class ClickableUiElementExt : public DataUiElementExt<IClickableCommonSettingsExt> {
  FIELDS(ClickableUiElementExt, UiElementExt, _button)
 protected:
  void ShowWithData() override;

 private:
  void Click();

  Ref<Button> _button;
};

/// Shows a state and follows it. The click that changes it is another one's business.
class SwitcherUiElementExt : public DataUiElementExt<IStateCommonSettingsExt> {
  FIELDS(SwitcherUiElementExt, UiElementExt, _switchable, _changeStateSequence)
 public:
  /// None when there is nothing to switch.
  IStateController<bool>* State() const { return HasData() ? Data().StateController() : nullptr; }
  void Create(CommonSettingsUiElement& uiElement) override;

 protected:
  void ShowWithData() override;
  void HideWithData() override;

 private:
  void OnStateChanged(bool isOn);
  void Refresh();

  Ref<SwitchableUiElementBase> _switchable;
  DynamicShowHideUiElementsSequence _changeStateSequence;
  Ref<IStateController<bool>> _state;
};

/// Sets a value. While the row's switch is off it shows 0, and the value stays as it is.
class SliderUiElementExt : public DataUiElementExt<ISliderCommonSettingsExt> {
  FIELDS(SliderUiElementExt, UiElementExt, _slider, _infoImage, _infos)
 public:
  struct ValueInfo {
    VALUE(ValueInfo, Value, Sprite)
    float Value = 0;  // from here on
    Ref<engine::Sprite> Sprite;
  };
  void Create(CommonSettingsUiElement& uiElement) override;

 protected:
  void ShowWithData() override;
  void HideWithData() override;

 private:
  void OnSliderMoved(float value);
  void OnStateChanged(bool isOn);
  void RefreshUi(float value);

  Ref<Slider> _slider;
  Ref<Image> _infoImage;
  std::vector<ValueInfo> _infos;  // by rising value
  Ref<SwitcherUiElementExt> _switcher;
  Ref<ChangeableValue<float>> _value;
  bool _canApplyNewValue = true;  // it is the player who moves the slider
};

}  // namespace game
