#pragma once
#include "engine/tween/Tween.h"
#include "ui/chain/ScreenControlElementBase.h"

namespace game {

/// Grows to its size; the next ones follow when it has arrived there.
class TweenScaleScreenControlElement : public ScreenControlElementBase {
  FIELDS(TweenScaleScreenControlElement, ScreenControlElementBase, _delay, _additionalShowDelay, _startValue, _endValue,
         _showCurve, _showDuration, _shouldIgnoreTimeScale)
 public:
  const Curve& ShowCurve() const { return _showCurve; }
  bool CanShown() const override { return CanShow() && !_isPlaying; }
  void Hide() override;

 protected:
  void Show() override;
  void TryFinishStartShow() override;

 private:
  void StartTween();
  void FinishTween();
  void StopTweener() { _tweener.Kill(); }

  float _delay = 0;  // real seconds, as is the next one
  float _additionalShowDelay = 0;
  float _startValue = 0;
  float _endValue = 1;
  Curve _showCurve;
  float _showDuration = 0.3f;
  bool _shouldIgnoreTimeScale = true;

  Tween _tweener;
  bool _isSkipWaitElements = false;
  bool _isPlaying = false;
};

}  // namespace game
