#pragma once
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class SwitchableUiImage;

/// Unfolds a row of buttons from the one that opens it, and folds it again.
class AnimatedSettingsComponent : public Component, public IScreenComponent {
  FIELDS(AnimatedSettingsComponent, Component, _buttonsRoot, _settingsButtons, _animatedShowButtons, _backgroundMask,
         _background, _scalingDuration, _delayBetweenShowButtons, _isDefaultOpen, _openCurve)
 public:
  bool IsOpen() const { return _isOpen; }
  void SetOpen(bool isOpen);

  void Show() override;
  void Hide() override { SetOpen(false); }

 protected:
  void Create() override;

 private:
  void Toggle() { SetOpen(!_isOpen); }
  void ApplyState(bool isAnimated);
  Task<> ScaleButtons(float scale, float delayBetween);

  Ref<SceneObject> _buttonsRoot;
  std::vector<Ref<SwitchableUiImage>> _settingsButtons;      // they open and close it
  std::vector<Ref<SwitchableUiImage>> _animatedShowButtons;  // the row
  Ref<Image> _backgroundMask;                                // filled as far as it is open
  Ref<Image> _background;
  float _scalingDuration = 0.2f;
  float _delayBetweenShowButtons = 0.05f;
  bool _isDefaultOpen = false;
  Curve _openCurve;

  bool _isOpen = false;
  Task<> _scaling;
  Task<> _closing;
  Tween _filling;
};

}  // namespace game
