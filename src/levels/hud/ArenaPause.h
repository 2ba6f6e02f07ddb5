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

class ArenaPauseButton : public ButtonBase {
  FIELDS(ArenaPauseButton, ButtonBase)
 protected:
  void Click() override;
};

}  // namespace game
