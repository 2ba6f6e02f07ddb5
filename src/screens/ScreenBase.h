#pragma once
#include "screens/CanvasVisualBase.h"

namespace game {

/// The main visual of a moment of the game: one at a time.
class ScreenBase : public CanvasVisualBase {
  FIELDS(ScreenBase, CanvasVisualBase, _desiredNestingIndex)
 public:
  /// How deep the player is here without any popup.
  int DesiredNestingIndex() const { return _desiredNestingIndex; }

 private:
  int _desiredNestingIndex = 0;
};

}  // namespace game
