#pragma once
#include "ui/chain/ScreenControlElementBase.h"

namespace engine {
class Animator;
}

namespace game {

/// Comes and goes by its animator's triggers "Show" and "Hide". All delays are real seconds.
class AnimatedScreenControlElement : public ScreenControlElementBase {
  FIELDS(AnimatedScreenControlElement, ScreenControlElementBase, _showDelay, _additionalShowDelay, _animator,
         _hideStartDelay, _hideDuration)
 public:
  void TryShow() override;
  void Hide() override;

 protected:
  void Show() override;
  void TryFinishStartShow() override;
  virtual void FinishShow();

 private:
  void EndShowDelay();
  void StartHide();
  void FinishHide() { ScreenControlElementBase::Hide(); }
  void StopRoutines();

  float _showDelay = 0;
  float _additionalShowDelay = 0;  // when there was nobody left to wait for
  Ref<Animator> _animator;
  float _hideStartDelay = 0;
  float _hideDuration = 0;

  Task<> _showRoutine;
  Task<> _hideRoutine;
  bool _isSkipWaitElements = false;
};

}  // namespace game
