#pragma once
#include "ui/IScreenComponent.h"
#include "ui/input/CommonInputReader.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class SwitchableUiElementBase;

/// The picture of a stick.
class CommonInputUiElementBase : public Component {
  FIELDS(CommonInputUiElementBase, Component, _switcher, _uiRect)
 public:
  RectTransform& UiRect() const;
  void SetActive(bool isActive);
  /// The magnitude is in pixels of the screen.
  virtual void SetDirection(const glm::vec2&, float /*magnitude*/) {}

 private:
  Ref<SwitchableUiElementBase> _switcher;
  Ref<RectTransform> _uiRect;  // its own, when unset
};

/// A knob that follows the finger as far as its pad reaches.
class CommonInputUiElementDrag : public CommonInputUiElementBase {
  FIELDS(CommonInputUiElementDrag, CommonInputUiElementBase, _stick, _backgroundImage)
 public:
  void SetDirection(const glm::vec2& direction, float magnitude) override;

 private:
  Ref<Transform> _stick;
  Ref<Image> _backgroundImage;
};

/// Shows what a reader reads. Derived classes say where the stick stands and what it points at.
class CommonInputUiControllerBase : public Component, public IScreenComponent {
  FIELDS(CommonInputUiControllerBase, Component, _inputUiElement, _inputReader)
 public:
  void Show() override;
  void Hide() override;
  void TryRefreshDirection() {
    if (IsInputPressed()) RefreshDirection();
  }

 protected:
  virtual bool IsInputPressed() const { return _isInputPressed; }
  virtual void SetInputPressed(bool isPressed);
  virtual bool CanShow() const { return true; }
  virtual void RefreshDirection() {}
  virtual void OnDrag(const NewInputInfo&) {}
  virtual void OnPointerUp();
  virtual void OnPointerDown(const glm::vec2&) { SetInputPressed(true); }

  CommonInputUiElementBase& Element() const { return *_inputUiElement; }
  /// On the screen, whose size may change.
  glm::vec2 ControllerPosition() const;

 private:
  Ref<CommonInputUiElementBase> _inputUiElement;
  Ref<CommonInputReader> _inputReader;

  bool _isInputPressed = false;
};

/// Never moves.
class CommonInputUiControllerFixed : public CommonInputUiControllerBase {
  FIELDS(CommonInputUiControllerFixed, CommonInputUiControllerBase, _directionType)
 public:
  enum class DirectionCalculateType : int32_t {
    None = 0,
    InputOffset = 1,     // from where the finger went down
    OffsetFromThis = 2,  // from the stick
  };
  void Show() override;

 protected:
  void RefreshDirection() override;
  void OnDrag(const NewInputInfo& info) override;
  void OnPointerDown(const glm::vec2& position) override;

 private:
  DirectionCalculateType _directionType = DirectionCalculateType::OffsetFromThis;
  glm::vec2 _currentDirection{0};
};
ENUM(CommonInputUiControllerFixed::DirectionCalculateType, None, InputOffset, OffsetFromThis)

/// Comes to the finger.
class CommonInputUiControllerFloating : public CommonInputUiControllerBase {
  FIELDS(CommonInputUiControllerFloating, CommonInputUiControllerBase, _shouldHide)
 protected:
  bool CanShow() const override { return IsInputPressed() || !_shouldHide; }
  void RefreshDirection() override { Element().SetDirection(_inputDirection, _inputMagnitude); }
  void OnDrag(const NewInputInfo& info) override;
  void OnPointerDown(const glm::vec2& position) override;

 private:
  bool _shouldHide = false;  // while no finger is down
  glm::vec2 _inputDirection{0};
  float _inputMagnitude = 0;
};

/// Comes to the finger, and goes home afterwards.
class CommonInputUiControllerFloatingFixed : public CommonInputUiControllerFloating {
  FIELDS(CommonInputUiControllerFloatingFixed, CommonInputUiControllerFloating)
 protected:
  void Create() override;
  void SetInputPressed(bool isPressed) override;

 private:
  glm::vec2 _startPosition{0};
};

}  // namespace game
