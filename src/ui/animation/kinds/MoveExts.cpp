/*
 * Extensions that vary a dynamic element's tweens by changing their settings in place. Those
 * derived directly from DynamicUiElementExt ask the element for a tween of a fitting kind; those
 * derived from IndexDynamicUiElementExt are handed a tween and check its kind themselves. Punches,
 * curves and random places are replaced by a fresh pick, whereas the offsets add to what is
 * already there. A tween of another kind is left alone.
 */
#include "core/collections/ListUtills.h"
#include "core/utils/MinMax.h"
#include "ui/animation/DynamicUiElement.h"
#include "ui/animation/kinds/Move.h"
#include "ui/animation/kinds/Punch.h"

// What these write into the settings stays there.
namespace game {
namespace {

/// Another punch every time.
class AnchorPunchDynamicUiElementExt : public DynamicUiElementExt {
  FIELDS(AnchorPunchDynamicUiElementExt, DynamicUiElementExt, _xDirection, _yDirection, _vibrato, _elasticity)
 public:
  void Apply(DynamicUiElement& element) override {
    // An element without such a tween is skipped, so the extension has no effect there.
    auto* tween = element.TryGetTween<AnchoredPunchUiAnimationTween>();
    if (!tween) return;
    AnchoredPunchUiTweenSettings& punch = tween->PunchSettings();
    // Each component is drawn on its own, so both the direction and the strength of the jolt vary.
    // Depth is absent because an anchored punch has only two components.
    punch.PunchDirection.x = _xDirection.RandomValue();
    punch.PunchDirection.y = _yDirection.RandomValue();
    punch.Vibrato = _vibrato.RandomValue();
    punch.Elasticity = _elasticity.RandomValue();
  }

 private:
  MinMaxFloat _xDirection, _yDirection;
  MinMaxInt _vibrato;
  MinMaxFloat _elasticity;
};
REGISTER(AnchorPunchDynamicUiElementExt)

class PositionPunchDynamicUiElementExt : public DynamicUiElementExt {
  FIELDS(PositionPunchDynamicUiElementExt, DynamicUiElementExt, _xDirection, _yDirection, _zDirection, _vibrato,
         _elasticity)
 public:
  void Apply(DynamicUiElement& element) override {
    auto* tween = element.TryGetTween<PositionPunchUiAnimationTween>();
    if (!tween) return;
    PositionPunchUiTweenSettings& punch = tween->PunchSettings();
    punch.PunchDirection.x = _xDirection.RandomValue();
    punch.PunchDirection.y = _yDirection.RandomValue();
    // Unlike the anchored punch, this one also has a depth to draw.
    punch.PunchDirection.z = _zDirection.RandomValue();
    punch.Vibrato = _vibrato.RandomValue();
    punch.Elasticity = _elasticity.RandomValue();
  }

 private:
  MinMaxFloat _xDirection, _yDirection, _zDirection;
  MinMaxInt _vibrato;
  MinMaxFloat _elasticity;
};
REGISTER(PositionPunchDynamicUiElementExt)

/// Moves by one of several curves.
class MovingCurveDynamicUiElementExt : public DynamicUiElementExt {
  FIELDS(MovingCurveDynamicUiElementExt, DynamicUiElementExt, _curves)
 public:
  void Apply(DynamicUiElement& element) override {
    // Only the curve is exchanged; places, axes and the rest of the settings stay as they are.
    if (auto* tween = element.TryGetTween<MoveUiAnimationTween>())
      tween->Settings->Curve = ListUtills::GetRandomElement(_curves);
  }

 private:
  std::vector<Curve> _curves;
};
REGISTER(MovingCurveDynamicUiElementExt)

/// Starts further on at every play.
class MoveOffsetStartDynamicExt : public IndexDynamicUiElementExt {
  FIELDS(MoveOffsetStartDynamicExt, IndexDynamicUiElementExt, _offset)
 protected:
  void SetupTween(UiAnimationTweenBase& tween) override {
    // The sum builds up: with an offset of (10, 0, 0) and a start at 0, successive calls give x =
    // 10, 20, 30. If KeepValueType includes Start, the tween overwrites StartValue with the
    // current position when it next resolves its target value, and the offset is gone.
    if (auto* move = dynamic_cast<MoveUiAnimationTween*>(&tween)) move->MoveUiSettings().StartValue += _offset;
  }

 private:
  glm::vec3 _offset{0};
};
REGISTER(MoveOffsetStartDynamicExt)

/// Ends further on at every play.
class MoveOffsetEndDynamicExt : public IndexDynamicUiElementExt {
  FIELDS(MoveOffsetEndDynamicExt, IndexDynamicUiElementExt, _offset)
 protected:
  void SetupTween(UiAnimationTweenBase& tween) override {
    // Builds up like the start offset, and is likewise overwritten if KeepValueType includes End.
    if (auto* move = dynamic_cast<MoveUiAnimationTween*>(&tween)) move->MoveUiSettings().EndValue += _offset;
  }

 private:
  glm::vec3 _offset{0};
};
REGISTER(MoveOffsetEndDynamicExt)

class MoveRandomStartDynamicExt : public IndexDynamicUiElementExt {
  FIELDS(MoveRandomStartDynamicExt, IndexDynamicUiElementExt, _startValue)
 protected:
  void SetupTween(UiAnimationTweenBase& tween) override {
    // Replaces the start instead of adding to it, so repeated calls do not drift.
    if (auto* move = dynamic_cast<MoveUiAnimationTween*>(&tween))
      move->MoveUiSettings().StartValue = _startValue.RandomValue();
  }

 private:
  MinMaxVector3 _startValue;
};
REGISTER(MoveRandomStartDynamicExt)

class MoveRandomEndDynamicExt : public IndexDynamicUiElementExt {
  FIELDS(MoveRandomEndDynamicExt, IndexDynamicUiElementExt, _startValue)
 protected:
  void SetupTween(UiAnimationTweenBase& tween) override {
    if (auto* move = dynamic_cast<MoveUiAnimationTween*>(&tween))
      move->MoveUiSettings().EndValue = _startValue.RandomValue();
  }

 private:
  // The range that EndValue is drawn from.
  MinMaxVector3 _startValue;
};
REGISTER(MoveRandomEndDynamicExt)

}  // namespace
}  // namespace game
