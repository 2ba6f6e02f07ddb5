#pragma once
#include "ui/chain/AnimatedScreenControlElement.h"

namespace game {

class OneProgressSkinUiController;

/// A bar towards the next skin in a chain of blocks. When this showing fills it, the next blocks wait until the player
/// is through with what it brings.
class AnimatedSkinProgressControlElement : public AnimatedScreenControlElement {
  FIELDS(AnimatedSkinProgressControlElement, AnimatedScreenControlElement, _skinUiController, _delayToShowScreen)
 public:
  bool CanShown() const override { return CanShow() && !_isWaitSkin; }
  void Hide() override;

 protected:
  void FinishShow() override;

 private:
  void FillingCompleted();
  void ShowProgress();
  void GoOn();

  Ref<OneProgressSkinUiController> _skinUiController;
  float _delayToShowScreen = 0;  // real seconds

  bool _isWaitSkin = false;
  Task<> _showing;
  Listeners _heard;
};

}  // namespace game
