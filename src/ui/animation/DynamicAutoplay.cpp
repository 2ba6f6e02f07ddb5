#include "ui/animation/DynamicAutoplay.h"

namespace game {

REGISTER(DynamicAutoPlayScreen)
REGISTER(DynamicProgressUiElement)

void DynamicAutoplayInfo::StartAnimate(Object& owner) {
  // Without an animation the end would come at once, and with it the next start.
  if (_sequence.IsValid()) _sequence.Show({&owner, [this, &owner] { FinishAnimate(owner); }});
}

void DynamicAutoplayInfo::FinishAnimate(Object& owner) {
  const Callback<> again = _isLoop ? Callback<>(&owner, [this, &owner] { StartAnimate(owner); }) : Callback<>();
  if (_isPingPong)
    _sequence.Hide(again);
  else
    again();
}

void DynamicProgressUiElement::ApplyProgress(float) {
  if (!_autoplayInfo.Sequence().IsAnimating()) _autoplayInfo.StartAnimate(*this);
}

}  // namespace game
