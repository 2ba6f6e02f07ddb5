/*
 * Switches things by the pointer: a press changes the state at once, and a release may start a
 * timer that changes it again later. The simple element works through a switcher, the complex one
 * through an _impl that may animate. Both initialize their input reader in Show and dispose of it
 * in Hide. Every press or release clears the pending timer first, so that an old delay can't
 * override a newer state.
 */
#include "ui/switchables/SwitchablesByInput.h"

#include "engine/ui/graphics/Image.h"
#include "ui/input/CommonInputReader.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SwitchableByInputUiElement)
REGISTER(DragLessonUiElement)
REGISTER(ComplexSwitchableByInputImpl)
REGISTER(ImageColorComplexSwitchableByInputImpl)
REGISTER(SwitcherComplexSwitchableByInputImpl)
REGISTER(ComplexSwitchableByInputUiElement)

namespace {

// Does nothing for an empty pointer, so callers needn't ask whether a timer is running. Ownership
// of a cleared timer passes to End.
void Clear(std::unique_ptr<Timer>& timer) {
  if (!timer) return;
  timer->Clear();
  End(std::move(timer));
}

// Clearing first leaves at most one delay pending per pointer, and the callback is added before
// Start so that it is in place when the time is up.
void StartAnew(std::unique_ptr<Timer>& timer, float seconds, const Callback<>& callback) {
  Clear(timer);
  timer = std::make_unique<Timer>(seconds);
  timer->OnComplete.Add(callback);
  timer->Start();
}

}  // namespace

void SwitchableByInputUiElement::Show() {
  _inputReader->Initialize();
  _shown.Hear(_inputReader->OnPointerDownEvent, this, &SwitchableByInputUiElement::OnPointerDown);
  _shown.Hear(_inputReader->OnPointerUpEvent, this, &SwitchableByInputUiElement::OnPointerUp);
  SwitchActivity(_shouldShowOnDefault);
}

void SwitchableByInputUiElement::Hide() {
  IScreenComponent::Hide();  // first: the reader lets go of a finger that is still down
  _inputReader->Dispose();
  Clear(_delayTimer);
}

void SwitchableByInputUiElement::SwitchActivity(bool isActive) { _switcher->SwitchActivity(isActive); }

void SwitchableByInputUiElement::OnPointerDown(const glm::vec2&) {
  Clear(_delayTimer);
  SwitchActivity(false);
}

void SwitchableByInputUiElement::OnPointerUp() {
  Clear(_delayTimer);
  // With a delay of 0 or less no timer starts, and the element stays off after a press until
  // something else switches it on.
  if (_delayToShow > 0) StartAnew(_delayTimer, _delayToShow, {this, [this] { SwitchActivity(true); }});
}

void DragLessonUiElement::Show() {
  // The base goes first, since it initializes the reader whose drags are heard here.
  SwitchableByInputUiElement::Show();
  _shown.Hear(_inputReader->OnDrag, this, &DragLessonUiElement::OnDrag);
}

// Keeps the latest magnitude, not the greatest: 50 followed by 10 leaves 10.
void DragLessonUiElement::OnDrag(const NewInputInfo& drag) { _dragged = drag.Magnitude; }

void DragLessonUiElement::OnPointerUp() {
  SwitchableByInputUiElement::OnPointerUp();
  // Too short a drag brings the element back at once, without waiting for the delay. If _leastDrag
  // is 30, a drag of 20 does so and one of 40 doesn't. The exchange resets the value, so a later
  // tap without a drag counts as 0.
  if (std::exchange(_dragged, 0) < _leastDrag) SwitchActivity(true);
}

void ImageColorComplexSwitchableByInputImpl::Refresh(bool isActive, bool isAnimate) {
  const Color& target = isActive ? _activeColor : _disabledColor;
  if (!isAnimate) return _image->SetColor(target);
  // Showing and hiding have durations of their own, chosen by the direction of the change.
  _tweener = Tween::To(_image.Get(), &Image::GetColor, &Image::SetColor, target,
                       double(isActive ? _showDuration : _hideDuration));
}

void SwitcherComplexSwitchableByInputImpl::Refresh(bool isActive, bool) { _switchable->SwitchActivity(isActive); }

void ComplexSwitchableByInputUiElement::Show() {
  _inputReader->Initialize();
  _shown.Hear(_inputReader->OnPointerDownEvent, this, &ComplexSwitchableByInputUiElement::OnPointerDown);
  _shown.Hear(_inputReader->OnPointerUpEvent, this, &ComplexSwitchableByInputUiElement::OnPointerUp);
  _impl->Show();
  // The first state is set without animation; those after a press or release are animated.
  SwitchActivity(_shouldShowOnDefault, false);
}

void ComplexSwitchableByInputUiElement::Hide() {
  _inputReader->Dispose();
  _impl->Hide();
  StopAll();
}

void ComplexSwitchableByInputUiElement::OnPointerDown(const glm::vec2&) {
  StopAll();
  SwitchActivity(GetActivity(true), true);
}

void ComplexSwitchableByInputUiElement::OnPointerUp() {
  StopAll();
  if (_delayToChange > 0)
    StartAnew(_delayTimer, _delayToChange, {this, [this] { SwitchActivity(GetActivity(false), true); }});
}

// Ends both the delayed change and whatever _impl still has under way, so neither can interfere
// with the state set next.
void ComplexSwitchableByInputUiElement::StopAll() {
  Clear(_delayTimer);
  _impl->StopAll();
}

}  // namespace game
