/*
 * Adds an interface animation whose effect is a GameImpactInfo. The settings type carries the
 * impact among its fields and makes the tween; the tween reads it back through KindSettings and
 * fires it in FinishPlay, the one hook it overrides.
 */
#include "feedback/GameImpactInfo.h"
#include "ui/animation/kinds/OneTimePlay.h"

namespace game {
namespace {

/// Lets an animation of the interface be heard and felt.
class ImpactUiTweenSettings : public UiTweenSettings {
  FIELDS(ImpactUiTweenSettings, UiTweenSettings, Impact)
 public:
  GameImpactInfo Impact;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(ImpactUiTweenSettings)

class ImpactUiAnimationTween : public OneTimePlayUiAnimationTween<ImpactUiTweenSettings> {
 public:
  using OneTimePlayUiAnimationTween::OneTimePlayUiAnimationTween;

 protected:
  void FinishPlay() override { KindSettings().Impact.Impact(); }
};

std::unique_ptr<UiAnimationTweenBase> ImpactUiTweenSettings::TweenImplementation() {
  return std::make_unique<ImpactUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
