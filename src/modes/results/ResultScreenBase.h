#pragma once
#include "modes/results/ResultShowInfos.h"
#include "screens/ScreenBase.h"

namespace game {

/// Tells how a level ended, and leads on: past the chest room when there are enough keys, and an advert when one is
/// due, to the menu, or to the lobby after an arena.
class ResultScreenBase : public ScreenBase {
  FIELDS(ResultScreenBase, ScreenBase)
 public:
  static constexpr const char* BlockScreenKey = "BlockResultScreen";

  virtual void GoNext() { FinishScreen(); }

 protected:
  void ShowImpl() override;
  virtual bool ShouldShowChestRoom() const { return false; }
  /// Calls back when the player is through with it, or at once.
  virtual void TryShowChestRoom(const Callback<>& callback) { callback(); }
  void FinishScreen();
  /// From the first step out of it: a second tap pays nothing and leads nowhere.
  bool IsLeaving() const { return _isLeaving; }

 private:
  void Leave();

  std::shared_ptr<ResultScreenShowInfo> _showInfo;
  bool _isLeaving = false;
};

}  // namespace game
