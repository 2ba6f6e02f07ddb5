#pragma once
#include "characters/fever/FeverModeInfo.h"
#include "core/events/Listeners.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class DynamicUiElement;
class SwitchableUiElementBase;
class TextUniversal;

/// Shows how long the boost still lasts.
class FeverModeActivationUiImpl : public Object {
  FIELDS(FeverModeActivationUiImpl, Object)
 public:
  virtual void Initialize(TimerBase& timer);
  virtual void Dispose();
  virtual void Refresh() {}

 protected:
  TimerBase* Timer() const { return _timer; }

 private:
  Ref<TimerBase> _timer;
  Listeners _heard;
};
class FeverModeActivationUiNone : public FeverModeActivationUiImpl {
  FIELDS(FeverModeActivationUiNone, FeverModeActivationUiImpl)
};
class FeverModeActivationUiBar : public FeverModeActivationUiImpl {
  FIELDS(FeverModeActivationUiBar, FeverModeActivationUiImpl, _from1To0, _barImage)
 public:
  void Refresh() override;

 private:
  bool _from1To0 = true;
  Ref<Image> _barImage;
};
class FeverModeActivationUiTimeLeft : public FeverModeActivationUiImpl {
  FIELDS(FeverModeActivationUiTimeLeft, FeverModeActivationUiImpl, _text, _numberFormat, _textFormat)
 public:
  void Refresh() override;

 private:
  Ref<TextUniversal> _text;
  std::string _numberFormat = "F2";
  std::string _textFormat = "{0}";
};

/// The meter on the screen, with the button that spends it.
class FeverModeUiElement : public Component {
  FIELDS(FeverModeUiElement, Component, _progressImage, _activateSwitchable, _readyActivateSwitchable, _emptySwitchable,
         _activateDynamic, _activateHideDynamic, _activateButton, _activationImpl)
 public:
  void CreateSetup();
  void Initialize(FeverModeInfo& info);
  void Dispose();

 private:
  void Click();
  void ProgressUpdated();
  void ReadyToActivate();
  void Activated();
  void Finished();
  void CountEmptied();

  Ref<Image> _progressImage;
  Ref<SwitchableUiElementBase> _activateSwitchable;
  Ref<SwitchableUiElementBase> _readyActivateSwitchable;
  Ref<SwitchableUiElementBase> _emptySwitchable;
  Ref<DynamicUiElement> _activateDynamic;
  Ref<DynamicUiElement> _activateHideDynamic;
  Ref<Button> _activateButton;
  std::unique_ptr<FeverModeActivationUiImpl> _activationImpl = std::make_unique<FeverModeActivationUiNone>();
  bool _hasActivationDynamic = false;
  Ref<FeverModeInfo> _info;
  Listeners _heard;
};

/// On a screen whose show data has the meter.
class FeverModeScreenUiElement : public FeverModeUiElement, public IScreenComponent {
  FIELDS(FeverModeScreenUiElement, FeverModeUiElement)
 public:
  void Show() override;
  void Hide() override { Dispose(); }

 protected:
  void Create() override { CreateSetup(); }
};

}  // namespace game
