#pragma once
#include "screens/PopupBase.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

/// Holds the level, of whatever kind, while it is shown.
class ArenaPausePopup : public PopupBase {
  FIELDS(ArenaPausePopup, PopupBase, _leaveButton)
 public:
  static constexpr const char* Key = "arena_pause";

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void Leave();

  Ref<ButtonBase> _leaveButton;
  bool _isLeaving = false;
};

/// Who turns to another window does not fight on, either.
class ArenaPauseButton : public ButtonBase {
  FIELDS(ArenaPauseButton, ButtonBase)
 public:
  void OnFrame() override;

 protected:
  void Click() override;
};

}  // namespace game
