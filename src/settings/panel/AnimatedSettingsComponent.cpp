/*
 * Keeps one open flag and brings a button row, its mask and the raycast targets into line with it.
 * Changes of the flag after creation pass through SetOpen, which asks for animation, while Show
 * reapplies the present flag. ApplyState does the visible work and first ends the timed steps that
 * the previous change left waiting.
 */
#include "settings/panel/AnimatedSettingsComponent.h"

#include "core/time/DelayManager.h"
#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiImage.h"

namespace game {

REGISTER(AnimatedSettingsComponent)

void AnimatedSettingsComponent::Create() {
  _isOpen = _isDefaultOpen;
  ApplyState(false);
}

void AnimatedSettingsComponent::Show() {
  for (const auto& button : _settingsButtons) {
    button->Initialize({this, &AnimatedSettingsComponent::Toggle}, {this, &AnimatedSettingsComponent::IsOpen});
    button->Refresh();
  }
  ApplyState(_isOpen);  // a closed row would flash
}

void AnimatedSettingsComponent::SetOpen(bool isOpen) {
  _isOpen = isOpen;
  ApplyState(true);
}

void AnimatedSettingsComponent::ApplyState(bool isAnimated) {
  const float from = _isOpen ? 0 : 1, to = _isOpen ? 1 : 0;
  for (const auto& image : {_backgroundMask, _background})
    if (image) image->SetRaycastTarget(_isOpen);
  // A closing still waiting from the last change would deactivate the root after the row has been
  // opened again.
  _scaling.Stop();
  DelayManager::StopExecuter(_closing);
  _filling.Kill();

  isAnimated = isAnimated && IsRunning();
  // While folding, the root stays active so that the shrinking can be seen; _closing deactivates
  // it after _scalingDuration.
  _buttonsRoot->SetActive(_isOpen || isAnimated);
  for (const auto& button : _animatedShowButtons)
    button->GetTransform().SetLocalScale(glm::vec3(isAnimated ? from : to));
  if (!isAnimated) {
    if (_backgroundMask) _backgroundMask->SetFillAmount(to);
    return;
  }
  if (_backgroundMask)
    _filling = Tween::To(_backgroundMask.Get(), &Image::FillAmount, &Image::SetFillAmount, to, double(_scalingDuration))
                   .Ease(_openCurve);
  if (!_isOpen)
    _closing =
        DelayManager::Instance().ExecuteInTime(_scalingDuration, {this, [this] { _buttonsRoot->SetActive(false); }});
  // Opening staggers the buttons: with 0.05 s between them the third starts after 0.1 s. Closing
  // passes 0, so they all start to shrink at once.
  _scaling = ScaleButtons(to, _isOpen ? _delayBetweenShowButtons : 0);
}

Task<> AnimatedSettingsComponent::ScaleButtons(float scale, float delayBetween) {
  for (size_t i = 0; i < _animatedShowButtons.size(); ++i) {
    if (i > 0 && delayBetween > 0) co_await Seconds(double(delayBetween));
    Tween::Scale(_animatedShowButtons[i]->GetTransform(), glm::vec3(scale), double(_scalingDuration)).Ease(_openCurve);
  }
}

}  // namespace game
