/*
 * Shows short text toasts one after another, each in an element from a pool. ShowToast starts one
 * at once or queues it behind the current one. When Play has run its course, OnShowed leads to
 * ElementOnShowed, which returns the element and starts the next toast or closes the popup. A rise
 * of the screens' nesting index empties the queue and sends the current toast away early.
 */
#include "screens/toasts/ToastPopup.h"

#include "core/pools/PoolUtils.h"
#include "engine/animation/Animator.h"
#include "engine/text/Localization.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(ToastUiElement)
REGISTER(ToastPopupBase)
REGISTER(ToastPopup)

ToastExtendedTextInfo ToastUiElement::Current() const {
  return _text ? ToastExtendedTextInfo{_text->GetColor(), int32_t(_text->Size())} : ToastExtendedTextInfo();
}

void ToastUiElement::ApplyRect(const RectTransform& rect) {
  // A pooled element takes scale, anchors and size from the template again; its position is not
  // copied.
  RectTransform& own = OwnRect(*this);
  own.SetLocalScale(rect.LocalScale());
  own.SetAnchors(rect.AnchorMin(), rect.AnchorMax());
  own.SetSizeDelta(rect.SizeDelta());
}

void ToastUiElement::Show(const TextualToastInfo& info, const ToastExtendedTextInfo& textInfo) {
  _text->SetText(Localization::Translate(info.Text));
  // Colour and size are set every time, as the element may still wear those of its last toast.
  _text->SetColor(textInfo.TextColor);
  _text->SetSize(float(textInfo.FontSize));
  Play(info.DelayToHide, info.HideDuration);
}

Task<> ToastUiElement::Play(float delayToHide, float hideDuration) {
  // Clears what an earlier use of this element may have left; otherwise the wait would end at
  // once.
  _isLeaving = false;
  _animator->Owner().SetActive(true);
  // With a delay of 1 and a hide duration of 0.5, OnShowed comes after about 1.5 seconds, or
  // sooner when told to leave.
  co_await Until([this, end = Time::Real() + delayToHide] { return _isLeaving || Time::Real() >= end; });
  _animator->SetTrigger("Hide");
  co_await RealSeconds(hideDuration);
  _animator->Owner().SetActive(false);
  OnShowed(*this);
}

void ToastPopup::Create() {
  PopupBase::Create();
  _defaultTextInfo = _uiElementTemplate->Current();
}

void ToastPopup::ShowImpl() {
  ToastPopupBase::ShowImpl();
  ChangeableValue<int>& nesting = ScreensManager::Instance().NestingIndex;
  // Stored before listening, so the first change has a value to be compared with.
  _nesting = nesting.Value();
  _shown.Hear(nesting.OnValueChangedEvent, this, &ToastPopup::LeaveWhenCovered);
}

void ToastPopup::LeaveWhenCovered(int nesting) {
  // Going from 1 to 2 clears the toasts; going back from 2 to 1 is only remembered.
  if (std::exchange(_nesting, nesting) >= nesting) return;
  _toastQueue.clear();
  if (_currentElement) _currentElement->Leave();
}

void ToastPopup::ShowToast(TextualToastInfo* info) {
  if (!info || info == _currentToast.Get()) return;
  if (_currentToast) {
    // While A is on show, asking for A, B and B again queues B once.
    if (std::find(_toastQueue.begin(), _toastQueue.end(), info) == _toastQueue.end()) _toastQueue.emplace_back(info);
    return;
  }
  _currentToast = info;
  ToastUiElement& element = PoolUtils::GetFromPool(*_uiElementTemplate, _elementsRoot);
  _currentElement = &element;
  element.ApplyRect(*RectOf(_uiElementTemplate->Owner()));
  element.OnShowed.Add(this, &ToastPopup::ElementOnShowed);
  element.Show(*info, info->UseExtendedTextInfo ? info->ExtendedTextInfo : _defaultTextInfo);
}

void ToastPopup::ElementOnShowed(ToastUiElement& element) {
  // Has to be empty before the next ShowToast, which would otherwise put the toast back into the
  // queue.
  _currentToast = nullptr;
  // The pool hands the element out again, and a listener left on it would then be called twice.
  element.OnShowed.Remove(this, &ToastPopup::ElementOnShowed);
  PoolUtils::ReturnObject(element);
  // Goes on past entries that ShowToast turns down, until one is on show or none is left.
  while (!_toastQueue.empty() && !_currentToast) {
    TextualToastInfo* next = _toastQueue.front();
    _toastQueue.erase(_toastQueue.begin());
    ShowToast(next);
  }
  if (!_currentToast) ClosePopup();
}

}  // namespace game
