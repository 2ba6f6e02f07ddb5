#pragma once
#include "screens/PopupBase.h"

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

}  // namespace game
