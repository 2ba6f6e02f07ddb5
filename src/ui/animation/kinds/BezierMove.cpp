/*
 * Moves an object between its two world positions along the points of a Bezier curve. Each play
 * computes the points anew from the settings, and the path then drives the position through the
 * getter and setter of the plain move.
 */
#include "core/utils/BezierUtils.h"
#include "core/utils/TweenUtils.h"
#include "ui/animation/kinds/Move.h"

namespace game {
namespace {

/// Moves in the world, in a bow.
class BezierMoveWorldUiTweenSettings : public MoveUiTweenSettings {
  FIELDS(BezierMoveWorldUiTweenSettings, MoveUiTweenSettings, MiddlePointRatio, PointsAmount, HeightInfoShow,
         HeightInfoHide)
 public:
  float MiddlePointRatio = 0.5f;  // times the sum of both places: what the bow bends towards
  int PointsAmount = 20;
  BezierDataHeightInfo HeightInfoShow;
  BezierDataHeightInfo HeightInfoHide;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(BezierMoveWorldUiTweenSettings)

class BezierMoveWorldUiAnimationTween : public WorldMoveUiAnimationTween {
 public:
  using WorldMoveUiAnimationTween::WorldMoveUiAnimationTween;

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    // The cast holds because only TweenImplementation below makes this tween, and it passes
    // settings of this class.
    const auto& settings = static_cast<BezierMoveWorldUiTweenSettings&>(KindSettings());
    const bool isShow = direction == AnimationTargetValueType::Target;
    const glm::vec3 &from = isShow ? settings.StartValue : settings.EndValue,
                    &to = isShow ? settings.EndValue : settings.StartValue;
    const float ratio = isShow ? settings.MiddlePointRatio : 1 - settings.MiddlePointRatio;
    // A ratio of 0.5 gives the point halfway: from (0, 0, 0) to (4, 2, 0) it is (2, 1, 0), the
    // same both ways. The height is applied afterwards, with its own values for show and hide.
    BezierDataInfo bow{from, ratio * (from + to), to, settings.PointsAmount};
    bow.ApplyHeight(direction == AnimationTargetValueType::Start ? settings.HeightInfoHide : settings.HeightInfoShow);
    return TweenUtils::TweenPath(this, {this, &MoveUiAnimationTween::GetPosition},
                                 {this, &MoveUiAnimationTween::ForceSetPosition}, BezierUtils::GetPoints(bow, 1.1f),
                                 seconds);
  }
};

// Defined down here because make_unique needs the complete tween class, which itself needs the
// settings.
std::unique_ptr<UiAnimationTweenBase> BezierMoveWorldUiTweenSettings::TweenImplementation() {
  return std::make_unique<BezierMoveWorldUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
