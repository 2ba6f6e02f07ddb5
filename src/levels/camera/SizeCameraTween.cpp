#include "levels/camera/CameraController.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

/// Brings the target's camera nearer, or further away.
class SizeCameraUiTweenSettings : public UiTweenSettings {
  FIELDS(SizeCameraUiTweenSettings, UiTweenSettings, StartSize, TargetSize)
 public:
  float StartSize = 0;
  float TargetSize = 0;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER(SizeCameraUiTweenSettings)

class SizeCameraUiAnimationTween : public UiAnimationTween<SizeCameraUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    if (_camera) _camera->CameraSize.SetValue(SizeOf(direction));
  }

 protected:
  void SetTargetImpl(SceneObject& target) override { _camera = target.Get<CameraController>(); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_camera) return {};
    return _camera->SwitchSize({.Duration = seconds, .Value = SizeOf(direction)});
  }

 private:
  float SizeOf(AnimationTargetValueType direction) const {
    return direction == AnimationTargetValueType::Target ? KindSettings().TargetSize : KindSettings().StartSize;
  }

  Ref<CameraController> _camera;
};

std::unique_ptr<UiAnimationTweenBase> SizeCameraUiTweenSettings::TweenImplementation() {
  return std::make_unique<SizeCameraUiAnimationTween>(*this);
}

}  // namespace
}  // namespace game
