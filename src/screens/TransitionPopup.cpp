#include "screens/TransitionPopup.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(CommonTransitionPopupBase)
REGISTER(DynamicTransitionPopup)
REGISTER(TransitionPopup)

void CommonTransitionPopupBase::ShowImpl() {
  PopupBase::ShowImpl();
  _showCallback = {};
  if (const auto* info = dynamic_cast<CommonTransitionPopupShowInfo*>(ShowData().get())) {
    if (info->FullCallback) OnHide.Add(info->FullCallback);
    _showCallback = info->ShowCallback;
  }
  _isShowed = false;
  ScreensManager::Instance().BlockUi(TransitionKey);
  AudioUtils::Play(_showSound);
  OnHide.Add(this, &CommonTransitionPopupBase::HideCompleted);
}

void CommonTransitionPopupBase::HideImpl() {
  PopupBase::HideImpl();
  _showCallback = {};
  if (_blockUiHideType == TransitionBlockUiHideType::StartHide) ScreensManager::Instance().UnBlockUi(TransitionKey);
  AudioUtils::Play(_hideSound);
}

void CommonTransitionPopupBase::InvokeShow() {
  _isShowed = true;
  const Callback<> callback = _showCallback;  // the hide that it may start drops it
  callback();
  ScreensManager::Instance().CompleteHides(*this);
  if (_autoHide) ClosePopup();
}

void CommonTransitionPopupBase::HideCompleted() {
  if (_blockUiHideType == TransitionBlockUiHideType::FinishHide) ScreensManager::Instance().UnBlockUi(TransitionKey);
}

}  // namespace game
