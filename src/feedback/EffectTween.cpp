/*
 * Ties an effect to a UI animation: when the tween plays, the `EffectSpawner` on its target
 * spawns, and when it stops, the effect may be ended with it. The settings make the tween and
 * decide whether it has that control.
 */
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"
#include "ui/animation/kinds/OneTimePlay.h"

namespace game {
namespace {

/// Lets the target's effect be seen.
class EffectUiTweenSettings : public UiTweenSettings {
  FIELDS(EffectUiTweenSettings, UiTweenSettings, ShouldControlEffect)
 public:
  bool ShouldControlEffect = false;  // it ends when the animation is stopped
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(EffectUiTweenSettings)

class EffectUiAnimationTween : public OneTimePlayUiAnimationTween<EffectUiTweenSettings> {
 public:
  using OneTimePlayUiAnimationTween::OneTimePlayUiAnimationTween;

 protected:
  void SetTargetImpl(SceneObject& target) override { _spawner = target.Get<EffectSpawner>(); }
  void FinishPlay() override {
    if (_spawner) _spawnedEffect = _spawner->Spawn();
  }
  void StopImpl() override {
    // Taken out before anything else, so a second stop finds nothing, and an effect that is not
    // controlled is simply let go to live out its own time.
    const Ref<SpawnedEffect> effect = std::exchange(_spawnedEffect, {});
    if (effect && KindSettings().ShouldControlEffect) effect->DestroyEffectImmediate(true);
  }

 private:
  Ref<EffectSpawner> _spawner;
  Ref<SpawnedEffect> _spawnedEffect;
};

std::unique_ptr<UiAnimationTweenBase> EffectUiTweenSettings::TweenImplementation() {
  return std::make_unique<EffectUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
