#pragma once
#include "core/config/ClassReference.h"
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"
#include "engine/objects/Callback.h"

namespace engine {
class Sprite;
}

namespace game {

/// Something to tell the player without interrupting the game.
class ToastInfoBase : public Asset {
  FIELDS(ToastInfoBase, Asset)
};

struct ToastExtendedTextInfo {
  VALUE(ToastExtendedTextInfo, TextColor, FontSize)
  Color TextColor;
  int32_t FontSize = 44;
};

/// A short line.
class TextualToastInfo : public ToastInfoBase {
  FIELDS(TextualToastInfo, ToastInfoBase, Text, DelayToHide, HideDuration, UseExtendedTextInfo, ExtendedTextInfo)
 public:
  std::string Text;
  float DelayToHide = 1;  // seconds of real time, as is the next one
  float HideDuration = 0.5f;
  bool UseExtendedTextInfo = false;  // instead of the line's own look
  ToastExtendedTextInfo ExtendedTextInfo;
};

/// A popup of its own, with a picture.
class ToastPopupInfo : public ToastInfoBase {
  FIELDS(ToastPopupInfo, ToastInfoBase, Text, Sprite, PopupType, _shouldShowTryAgainButton)
 public:
  std::string Text;  // a term
  Ref<engine::Sprite> Sprite;
  ClassReference PopupType;
  virtual bool ShouldShowTryAgainButton() const { return _shouldShowTryAgainButton; }
  /// Whether the popup may go when the player asks it to.
  virtual Function<bool()> TryHidePopup() { return {}; }

 private:
  bool _shouldShowTryAgainButton = false;
};

/// Stays until there is a network again.
class ToastNoNetworkPopupInfo : public ToastPopupInfo {
  FIELDS(ToastNoNetworkPopupInfo, ToastPopupInfo)
 public:
  bool ShouldShowTryAgainButton() const override { return true; }
  Function<bool()> TryHidePopup() override { return {this, &ToastNoNetworkPopupInfo::CheckNetworkConnection}; }

 private:
  bool CheckNetworkConnection() const;
};

}  // namespace game
