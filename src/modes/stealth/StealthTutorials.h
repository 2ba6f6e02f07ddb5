#pragma once
#include "core/states/GameStateManager.h"
#include "tutorials/TutorialExt.h"

namespace game {

class PopupBase;
class StealthModeButtonView;
class StealthModePopup;

/// The first stealth level: what a player has to know. His weapon waits until he has read it.
class StealthDragTutorialExt : public TutorialExt {
  FIELDS(StealthDragTutorialExt, TutorialExt)
 public:
  static constexpr int DragStep = 0;

 protected:
  void CalculateStep() override;
  void ActivateTutorial() override;

 private:
  void PopupHidden();
  Ref<PopupBase> _infoPopup;
};

/// Points at the event's button in the menu, then at its first card.
class ShowStealthTutorialExt : public TutorialExt {
  FIELDS(ShowStealthTutorialExt, TutorialExt)
 public:
  static constexpr int ShowButtomStep = 0;
  static constexpr int ShowItemStep = 1;

 protected:
  bool CanActivate() const override;
  void CalculateStep() override;
  void RefreshTutorialInfoImpl() override;
  void SubscribeShowed() override;

 private:
  void StateChanged(GameState state);

  Ref<StealthModeButtonView> _stealthButton;
  Ref<StealthModePopup> _stealthPopup;
};

}  // namespace game
