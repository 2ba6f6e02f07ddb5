#pragma once
#include "screens/ScreenBase.h"

namespace game {

class CommonUniversalScreen;

struct CommonUniversalScreenShowData : ScreenShowInfo {};

/// Adds something to the universal screen, for as long as that is shown.
class CommonUniversalScreenExt : public HostExt<CommonUniversalScreen> {
  FIELDS(CommonUniversalScreenExt, Object)
 public:
  CommonUniversalScreen* UniversalScreen() const { return Host(); }
};

/// What several screens share, above all the player's money. It lies above whichever screen or popup asks for it
/// (`hasUniversalScreen`); the `ScreensManager` alone shows, hides and moves it.
class CommonUniversalScreen : public ScreenBase {
  FIELDS(CommonUniversalScreen, ScreenBase, _universalExts1, _universalExts2, _universalExts3)
 public:
  ExtController<CommonUniversalScreenExt>& UniversalExts() { return _universalExts; }

  void Create() override;

 protected:
  void ShowImpl() override { _universalExts.Initialize(); }
  void HideImpl() override { _universalExts.Dispose(); }

 private:
  std::vector<std::unique_ptr<CommonUniversalScreenExt>> _universalExts1;
  std::vector<std::unique_ptr<CommonUniversalScreenExt>> _universalExts2;
  std::vector<std::unique_ptr<CommonUniversalScreenExt>> _universalExts3;

  ExtController<CommonUniversalScreenExt> _universalExts{this};
};

class UniversalScreen : public CommonUniversalScreen {
  FIELDS(UniversalScreen, CommonUniversalScreen)
};

}  // namespace game
