#pragma once
#include "screens/PopupBase.h"

namespace game {

class AudioSystemUnit;

struct CommonTransitionPopupShowInfo : PopupShowInfo {
  /// The screen is covered: the moment to rebuild what is below.
  Callback<> ShowCallback;
  /// The cover is gone.
  Callback<> FullCallback;
};

/// When the input is free again.
enum class TransitionBlockUiHideType : int32_t { None = 0, StartHide = 1, FinishHide = 2 };
ENUM(TransitionBlockUiHideType, None, StartHide, FinishHide)

/// Covers the whole screen while the game rebuilds what lies under it. No touch and no back key gets through meanwhile.
class CommonTransitionPopupBase : public PopupBase {
  FIELDS(CommonTransitionPopupBase, PopupBase, _showSound, _hideSound, _autoHide, _blockUiHideType)
 public:
  static constexpr const char* TransitionKey = "transition";
  /// In the running show.
  bool IsShowed() const { return _isShowed; }

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  virtual void InvokeShow();

 private:
  void HideCompleted();

  Ref<AudioSystemUnit> _showSound;
  Ref<AudioSystemUnit> _hideSound;
  bool _autoHide = false;
  TransitionBlockUiHideType _blockUiHideType = TransitionBlockUiHideType::FinishHide;
  Callback<> _showCallback;
  bool _isShowed = false;
};

/// Covers by its show animation.
class DynamicTransitionPopup : public CommonTransitionPopupBase {
  FIELDS(DynamicTransitionPopup, CommonTransitionPopupBase)
 protected:
  void InvokeShowCallback() override { InvokeShow(); }
};

class TransitionPopup : public DynamicTransitionPopup {
  FIELDS(TransitionPopup, DynamicTransitionPopup)
};

}  // namespace game
