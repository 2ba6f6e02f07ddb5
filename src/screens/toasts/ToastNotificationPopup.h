#pragma once
#include "screens/PopupBase.h"
#include "screens/toasts/ToastInfos.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

class SwitchableUiElementBase;
class TextUniversal;

struct ToastNotificationPopupInfo : PopupShowInfo {
  Ref<ToastInfoBase> Info;
};

class ToastNotificationPopupBase : public PopupBase {
  FIELDS(ToastNotificationPopupBase, PopupBase)
};

/// A message with a picture, which may stay until what it tells of is over.
class ToastNotificationPopup : public ToastNotificationPopupBase {
  FIELDS(ToastNotificationPopup, ToastNotificationPopupBase, _text, _image, _tryAgainButton, _tryAgainButtonSwitcher,
         _claimAnimationSequence)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void TryAgainButtonClick();

  Ref<TextUniversal> _text;
  Ref<Image> _image;
  Ref<Button> _tryAgainButton;
  Ref<SwitchableUiElementBase> _tryAgainButtonSwitcher;
  Ref<DynamicUiElementsSequence> _claimAnimationSequence;  // shakes while it cannot close
  Function<bool()> _tryHidePopup;
};

}  // namespace game
