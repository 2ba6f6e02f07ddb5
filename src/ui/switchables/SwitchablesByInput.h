#pragma once
#include "core/time/Timer.h"
#include "engine/maths/Color.h"
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class CommonInputReader;
struct NewInputInfo;
class SwitchableUiElementBase;

/// Off while a finger is down, and on again some time after it has gone.
class SwitchableByInputUiElement : public Component, public IScreenComponent {
  FIELDS(SwitchableByInputUiElement, Component, _switcher, _delayToShow, _inputReader, _shouldShowOnDefault)
 public:
  void Show() override;
  void Hide() override;

 protected:
  virtual void SwitchActivity(bool isActive);
  virtual void OnPointerUp();

  Ref<CommonInputReader> _inputReader;

 private:
  void OnPointerDown(const glm::vec2&);

  Ref<SwitchableUiElementBase> _switcher;
  float _delayToShow = 0;  // scaled seconds; without a delay it stays off
  bool _shouldShowOnDefault = false;
  std::unique_ptr<Timer> _delayTimer;
};

/// Teaches to drag: whoever only taps sees it again at once.
class DragLessonUiElement : public SwitchableByInputUiElement {
  FIELDS(DragLessonUiElement, SwitchableByInputUiElement, _leastDrag)
 public:
  void Show() override;

 protected:
  void OnPointerUp() override;

 private:
  void OnDrag(const NewInputInfo& drag);

  float _leastDrag = 10;  // pixels of the screen
  float _dragged = 0;
};

/// What a `ComplexSwitchableByInputUiElement` does to the picture.
class ComplexSwitchableByInputImpl : public Object {
  FIELDS(ComplexSwitchableByInputImpl, Object)
 public:
  virtual void Show() {}
  virtual void Hide() {}
  virtual void StopAll() {}
  virtual void Refresh(bool isActive, bool isAnimate) = 0;
  void SwitchActivity(bool isActive, bool isAnimate) {
    StopAll();
    Refresh(isActive, isAnimate);
  }
};

class ImageColorComplexSwitchableByInputImpl : public ComplexSwitchableByInputImpl {
  FIELDS(ImageColorComplexSwitchableByInputImpl, ComplexSwitchableByInputImpl, _showDuration, _hideDuration, _image,
         _activeColor, _disabledColor)
 public:
  void StopAll() override { _tweener.Kill(); }
  void Refresh(bool isActive, bool isAnimate) override;

 private:
  float _showDuration = 0;
  float _hideDuration = 0;
  Ref<Image> _image;
  Color _activeColor, _disabledColor;
  Tween _tweener;
};

class SwitcherComplexSwitchableByInputImpl : public ComplexSwitchableByInputImpl {
  FIELDS(SwitcherComplexSwitchableByInputImpl, ComplexSwitchableByInputImpl, _switchable)
 public:
  void Refresh(bool isActive, bool isAnimate) override;

 private:
  Ref<SwitchableUiElementBase> _switchable;
};

/// On while a finger is down, and off again some time after it has gone; or the other way round.
class ComplexSwitchableByInputUiElement : public Component, public IScreenComponent {
  FIELDS(ComplexSwitchableByInputUiElement, Component, _inputReader, _shouldShowOnDefault, _delayToChange, _inverse,
         _impl)
 public:
  void Show() override;
  void Hide() override;
  /// What it is switched to while a finger is down, or is not.
  bool GetActivity(bool defaultActivity) const { return defaultActivity != _inverse; }

 protected:
  virtual void SwitchActivity(bool isActive, bool isAnimate) { _impl->SwitchActivity(isActive, isAnimate); }

 private:
  void OnPointerDown(const glm::vec2&);
  void OnPointerUp();
  void StopAll();

  Ref<CommonInputReader> _inputReader;
  bool _shouldShowOnDefault = false;
  float _delayToChange = 0;  // scaled seconds; without a delay it stays on
  bool _inverse = false;
  Needed<ComplexSwitchableByInputImpl> _impl;
  std::unique_ptr<Timer> _delayTimer;
};

}  // namespace game
