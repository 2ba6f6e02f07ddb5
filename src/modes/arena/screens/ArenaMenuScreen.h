#pragma once
#include "engine/ui/events/Handlers.h"
#include "skins/shop/ShopScreen.h"
#include "ui/buttons/ButtonBase.h"

namespace engine {
class Animator;
}

namespace game {

class SwitchableUiElementBase;

/// How the lobby is shown.
struct ArenaShowInfo : ScreenShowInfo {
  bool IsTutorialActive = false;
};

/// In the lobby, before the player's figure. Its buttons go when a fight is asked for: the opponents have the picture
/// then.
class ArenaMenuScreen : public ShopScreen {
  FIELDS(ArenaMenuScreen, ShopScreen, _fightButton, _controls)
 public:
  ButtonBase* FightButton() const { return _fightButton; }

 protected:
  void ShowImpl() override;

 private:
  void FightStarted();

  Ref<ButtonBase> _fightButton;
  Ref<SwitchableUiElementBase> _controls;
};

/// Asks for a fight, once its press has been seen.
class ArenaFightButton : public ButtonBase, public IPointerEnterHandler, public IPointerExitHandler {
  FIELDS(ArenaFightButton, ButtonBase, _animator)
 public:
  static constexpr const char* StateParameter = "state";

  /// Called by the clip of its press.
  void StartFight();

  void Show() override;
  void Hide() override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;

 protected:
  void Click() override;

 private:
  void SetState(int state);

  Ref<Animator> _animator;
  bool _isPressed = false;  // until the screen comes again: the finger may leave it now
};

}  // namespace game
