#include "ui/chain/ScreenControlElementBase.h"

#include "engine/objects/Method.h"
#include "engine/ui/CanvasGroup.h"

namespace game {

REGISTER(ScreenControlElementBase)
METHOD(ScreenControlElementBase, TryShow)
METHOD(ScreenControlElementBase, Hide)

void ScreenControlElementBase::OnCreated() { BindOwn(_canvasGroup); }

void ScreenControlElementBase::ForceSwitchAvailability(bool isAvailable) {
  if (!_canvasGroup) return;
  _canvasGroup->SetInteractable(isAvailable);
  _canvasGroup->SetAlpha(isAvailable ? 1 : 0);
}

void ScreenControlElementBase::TryShow() {
  ForceSwitchAvailability(false);
  _waitTargetCount = 0;
  _awaited.End();
  for (const auto& element : _waitElements) {
    if (!element || element->IsShowed() || !element->CanShow()) continue;
    ++_waitTargetCount;
    _awaited.Hear(element->OnShown, this, &ScreenControlElementBase::OnWaitElementShown);
  }
  TryFinishStartShow();
}

void ScreenControlElementBase::TryFinishStartShow() {
  if (!IsWaiting()) Show();
}

void ScreenControlElementBase::OnWaitElementShown(ScreenControlElementBase&) {
  if (--_waitTargetCount == 0) Show();
}

void ScreenControlElementBase::Show() {
  if (!CanShow()) return;
  ForceSwitchAvailability(true);
  TryInvokeShowEvent();
}

void ScreenControlElementBase::TryInvokeShowEvent() {
  if (!CanShown()) return;
  _isShowed = true;
  OnShown.RaiseOnce(*this);
}

void ScreenControlElementBase::Hide() {
  _isShowed = false;
  ForceSwitchAvailability(false);
  _awaited.End();
}

}  // namespace game
