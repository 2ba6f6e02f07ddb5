#pragma once
#include "core/events/Listeners.h"
#include "core/utils/MinMax.h"
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {
class CanvasGroup;
class Text;
}  // namespace engine

namespace game {

/// A number that flies up from a hit and fades. It comes from a pool, onto the level's canvas, and goes back by itself.
class DamageInfoUiElement : public Component {
  FIELDS(DamageInfoUiElement, Component, text, _textFormat, startZRotation, scale, endScale, sideDispersion,
         heightOfFly, duration, positionCurve, rotationCurve, scaleCurve, destroyDelay, canvasGroup)
 public:
  /// From where it stands. The colour has no effect.
  void Initialize(float damage, const Color& color);
  void Dispose();

 private:
  Ref<engine::Text> text;
  std::string _textFormat = "-{0}";
  MinMaxFloat startZRotation, scale{1, 1}, endScale{1, 1}, sideDispersion, heightOfFly;
  float duration = 0.5f;
  Curve positionCurve, rotationCurve, scaleCurve;
  float destroyDelay = 0.3f;
  Ref<CanvasGroup> canvasGroup;

  Sequence _flight;
  Listeners _heard;
};

}  // namespace game
