/*
 * Fades the colour of interface graphics, world sprites and tilemaps between two set values. One
 * template does the work for a component with GetColor and SetColor, and the settings classes at
 * the end differ only in which component they name. A target without that component is left as it
 * is.
 */
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Tilemap.h"
#include "engine/ui/Graphic.h"
#include "ui/animation/UiAnimationTweenBase.h"

namespace game {
namespace {

class ColoredTweenSettingsBase : public UiTweenSettings {
  FIELDS(ColoredTweenSettingsBase, UiTweenSettings, StartColor, EndColor)
 public:
  // Both default to transparent black, so an entry that gives only its end colour fades in from
  // there.
  Color StartColor{0, 0, 0, 0};
  Color EndColor{0, 0, 0, 0};
};
REGISTER(ColoredTweenSettingsBase)

/// Of anything with a colour.
template <class TColored>
class ColoredTween : public UiAnimationTween<ColoredTweenSettingsBase> {
 public:
  using UiAnimationTween::UiAnimationTween;
  void ForceSetTargetValue(AnimationTargetValueType direction) override {
    if (_colored) _colored->SetColor(ValueOf(direction));
  }

 protected:
  void SetTargetImpl(SceneObject& target) override { _colored = target.Get<TColored>(); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_colored) return {};
    // Runs from the colour of the moment, so without a jump before it a new play goes on from
    // where the last one stopped.
    return Tween::To(_colored.Get(), &TColored::GetColor, &TColored::SetColor, ValueOf(direction), seconds);
  }

 private:
  // Hides the base's ValueOf, which reads StartValue and EndValue, names these settings lack. None
  // leads to the start colour here, but to the end value there.
  const Color& ValueOf(AnimationTargetValueType direction) const {
    return direction == AnimationTargetValueType::Target ? KindSettings().EndColor : KindSettings().StartColor;
  }

  Ref<TColored> _colored;
};

/// Of a picture, box or text.
class ColorUiTweenSettings : public ColoredTweenSettingsBase {
  FIELDS(ColorUiTweenSettings, ColoredTweenSettingsBase)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override {
    return std::make_unique<ColoredTween<Graphic>>(*this);
  }
};
REGISTER(ColorUiTweenSettings)

/// Of a flat picture in the world.
class SpriteRendererUiTweenSettings : public ColoredTweenSettingsBase {
  FIELDS(SpriteRendererUiTweenSettings, ColoredTweenSettingsBase)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override {
    return std::make_unique<ColoredTween<SpriteRenderer>>(*this);
  }
};
REGISTER(SpriteRendererUiTweenSettings)

class ColorTilemapTweenSettings : public ColoredTweenSettingsBase {
  FIELDS(ColorTilemapTweenSettings, ColoredTweenSettingsBase)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override {
    return std::make_unique<ColoredTween<Tilemap>>(*this);
  }
};
REGISTER(ColorTilemapTweenSettings)

}  // namespace
}  // namespace game
