#include "ui/progress/PingPongUiElement.h"

#include "engine/objects/Method.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(PingPongUiElement)
METHOD(PingPongUiElement, StartMoving)
METHOD(PingPongUiElement, StopMoving)

void PingPongUiElement::StartMoving() {
  StopMoving();
  for (int axis = 0; axis < 2; ++axis)
    if (HasAxis(_axis, axis)) Sweep(axis);
}

void PingPongUiElement::Sweep(int axis) {
  const float half = _sizeOffset / 2;
  const auto move = [this, axis](float place) {
    glm::vec2 position = _target->AnchoredPosition();
    position[axis] = place;
    _target->SetAnchoredPosition(position);
  };
  move(half);
  _tweeners[size_t(axis)] = Tween::Between(this, half, _rootRect->SizeDelta()[axis] - half, double(_duration), move)
                                .Ease(_curve)
                                .OnComplete({this, [this, axis] { Sweep(axis); }});
}

float PingPongUiElement::Progress() const {
  for (int axis = 0; axis < 2; ++axis)
    if (HasAxis(_axis, axis))
      return (_target->AnchoredPosition()[axis] - _sizeOffset / 2) / (_rootRect->SizeDelta()[axis] - _sizeOffset);
  return 1;
}

}  // namespace game
