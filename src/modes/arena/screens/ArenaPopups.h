#pragma once
#include "screens/PopupBase.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

/// Why the arena is still closed.
class LockArenaPopup : public PopupBase {
  FIELDS(LockArenaPopup, PopupBase)
};

struct ArenaStartPopupInfo : PopupShowInfo {};

/// "Fight!", for a moment. The fight can be touched meanwhile.
class ArenaStartPopup : public PopupBase {
  FIELDS(ArenaStartPopup, PopupBase)
 public:
  /// Goes after so many seconds of the game, or with the fight.
  static void ShowFor(float seconds);
  bool IsPassedByBack() const override { return true; }
};

/// Holds the fight while it is shown.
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
