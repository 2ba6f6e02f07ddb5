#pragma once
#include "screens/Screens.h"
#include "screens/toasts/ToastInfos.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct ToastNotificationPopupInfo : PopupShowInfo {
  Ref<ToastInfoBase> Info;
};

class ToastNotificationPopupBase : public PopupBase {
  FIELDS(ToastNotificationPopupBase, PopupBase)
};

/// A message with a picture, which may stay until what it tells of is over.
class ToastNotificationPopup : public ToastNotificationPopupBase {
  FIELDS(ToastNotificationPopup, ToastNotificationPopupBase, _text, _image, _tryAgainButton, _claimAnimationSequence)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void TryAgainButtonClick();

  Ref<engine::Text> _text;
  Ref<Image> _image;
  Ref<Button> _tryAgainButton;
  Ref<DynamicUiElementsSequence> _claimAnimationSequence;  // shakes while it cannot close
  Function<bool()> _tryHidePopup;
};

}  // namespace game
