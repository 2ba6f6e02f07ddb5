#include "ui/input/InputStick.h"

#include "core/scene/BehaviourUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "screens/ScreensManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(CommonInputUiElementBase)
REGISTER(CommonInputUiElementDrag)
REGISTER(CommonInputUiControllerBase)
REGISTER(CommonInputUiControllerFixed)
REGISTER(CommonInputUiControllerFloating)
REGISTER(CommonInputUiControllerFloatingFixed)

RectTransform& CommonInputUiElementBase::UiRect() const { return _uiRect ? *_uiRect : OwnRect(*this); }
void CommonInputUiElementBase::SetActive(bool isActive) {
  if (_switcher) _switcher->SwitchActivity(isActive);
}

void CommonInputUiElementDrag::SetDirection(const glm::vec2& direction, float magnitude) {
  const float reach = std::clamp(magnitude, 0.f, RectOf(_backgroundImage->Owner())->Size().x / 2);
  _stick->SetLocalPosition({direction * reach, 0});
}

glm::vec2 CommonInputUiControllerBase::ControllerPosition() const {
  return BehaviourUtils::UiToScreenPoint(Element().UiRect().Position());
}

void CommonInputUiControllerBase::Show() {
  _inputReader->Initialize();
  _shown.Hear(_inputReader->OnDrag, this, &CommonInputUiControllerBase::OnDrag);
  _shown.Hear(_inputReader->OnPointerUpEvent, this, &CommonInputUiControllerBase::OnPointerUp);
  _shown.Hear(_inputReader->OnPointerDownEvent, this, &CommonInputUiControllerBase::OnPointerDown);
  SetInputPressed(false);
}

void CommonInputUiControllerBase::Hide() {
  _inputReader->OnPointerUp();
  _inputReader->Dispose();
}

void CommonInputUiControllerBase::SetInputPressed(bool isPressed) {
  _isInputPressed = isPressed;
  Element().SetActive(CanShow());
}

void CommonInputUiControllerBase::OnPointerUp() {
  SetInputPressed(false);
  Element().SetDirection({0, 0}, 0);
}

void CommonInputUiControllerFixed::Show() {
  CommonInputUiControllerBase::Show();
  Element().SetDirection({0, 0}, 0);
}

void CommonInputUiControllerFixed::RefreshDirection() {
  const float length = glm::length(_currentDirection);
  Element().SetDirection(length > 0 ? _currentDirection / length : glm::vec2(0), length);
}

void CommonInputUiControllerFixed::OnDrag(const NewInputInfo& info) {
  if (_directionType == DirectionCalculateType::InputOffset) _currentDirection = info.FullOffset;
  if (_directionType == DirectionCalculateType::OffsetFromThis)
    _currentDirection = info.MousePosition - ControllerPosition();
  RefreshDirection();
}

void CommonInputUiControllerFixed::OnPointerDown(const glm::vec2& position) {
  CommonInputUiControllerBase::OnPointerDown(position);
  _currentDirection = {0, 0};
  RefreshDirection();
}

void CommonInputUiControllerFloating::OnDrag(const NewInputInfo& info) {
  _inputDirection = info.Direction;
  _inputMagnitude = info.Magnitude;
  TryRefreshDirection();
}

void CommonInputUiControllerFloating::OnPointerDown(const glm::vec2& position) {
  CommonInputUiControllerBase::OnPointerDown(position);
  Element().UiRect().SetPosition(BehaviourUtils::ScreenPointToUi(position));
  Element().SetDirection({0, 0}, 0);
}

void CommonInputUiControllerFloatingFixed::Create() { _startPosition = Element().UiRect().AnchoredPosition(); }

void CommonInputUiControllerFloatingFixed::SetInputPressed(bool isPressed) {
  CommonInputUiControllerBase::SetInputPressed(isPressed);
  if (!isPressed) Element().UiRect().SetAnchoredPosition(_startPosition);
}

}  // namespace game
