#pragma once
#include "core/states/GameStateManager.h"
#include "tutorials/TutorialExt.h"

namespace game {

class ArenaButtonComponent;
class ArenaMenuScreen;
class MenuScreen;

/// Points at the arena's button in the menu, once the arena is open. Whoever goes there has not fought yet: the lesson
/// is over with the first fight, which is an easy one until then.
class ShowArenaTutorialExt : public TutorialExt {
  FIELDS(ShowArenaTutorialExt, TutorialExt)
 public:
  static constexpr int ShowButtomStep = 0;

 protected:
  bool CanActivate() const override;
  void CalculateStep() override;
  void RefreshTutorialInfoImpl() override;
  void SubscribeShowed() override;

 private:
  void StateChanged(GameState state);

  Ref<MenuScreen> _menuScreen;
  Ref<ArenaButtonComponent> _arenaButton;
};

/// Points at the lobby's fight button, until the first fight begins.
class FightArenaTutorialExt : public TutorialExt {
  FIELDS(FightArenaTutorialExt, TutorialExt, _showArenaTutorialConfig)
 public:
  static constexpr int ShowButtomStep = 0;

 protected:
  void CalculateStep() override;
  void RefreshTutorialInfoImpl() override;
  void SubscribeShowed() override;

 private:
  void FightStarted();
  void StateChanged(GameState state);

  Ref<CommonTutorialConfig> _showArenaTutorialConfig;  // done as well then
  Ref<ArenaMenuScreen> _arenaMenuPopup;
};

}  // namespace game
