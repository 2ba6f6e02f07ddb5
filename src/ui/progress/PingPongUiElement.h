#pragma once
#include "core/utils/VectorUtills.h"
#include "engine/tween/Tween.h"

namespace engine {
class RectTransform;
}

namespace game {

/// A marker that sweeps along a bar again and again, until it is stopped to see how far it came.
class PingPongUiElement : public Component {
  FIELDS(PingPongUiElement, Component, _target, _rootRect, _sizeOffset, _duration, _curve, _axis)
 public:
  void StartMoving();
  void StopMoving() {
    for (Tween& tweener : _tweeners) tweener.Kill();
  }
  /// 0 at the beginning of the bar, 1 at its end.
  float Progress() const;

 private:
  void Sweep(int axis);

  Ref<RectTransform> _target;
  Ref<RectTransform> _rootRect;
  float _sizeOffset = 0;  // the marker's own size
  float _duration = 1;
  Curve _curve;
  VectorAxis _axis = VectorAxis::X;
  std::array<Tween, 2> _tweeners;  // one for each axis
};

}  // namespace game
