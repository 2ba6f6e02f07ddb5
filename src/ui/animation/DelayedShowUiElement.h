#pragma once
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"

namespace engine {
class CanvasGroup;
}

namespace game {

/// Fades in some time after its screen has come, such as the way past an offer. All times are real seconds.
class DelayedShowUiElement : public Component, public IScreenComponent {
  FIELDS(DelayedShowUiElement, Component, _isAutomaticControl, _delayToShowButton, _durationToShowButton, _canvasGroup)
 public:
  float DelayToShowButton() const { return _delayToShowButton; }
  float DurationToShowButton() const { return _durationToShowButton; }

  void ShowElement() { ShowElement(_delayToShowButton, _durationToShowButton); }
  void ShowElement(float delay, float duration) { ChangeVisibility(true, delay, duration); }
  void HideElement(float delay, float duration) { ChangeVisibility(false, delay, duration); }
  /// Stays as it is now.
  void StopTweeners() { _showTweener.Kill(); }

  void Show() override;
  void Hide() override { StopTweeners(); }

 private:
  void ChangeVisibility(bool isVisible, float delay, float duration);

  bool _isAutomaticControl = true;
  float _delayToShowButton = 0;
  float _durationToShowButton = 0;
  Ref<CanvasGroup> _canvasGroup;  // its own object's when unset
  Tween _showTweener;
};

}  // namespace game
