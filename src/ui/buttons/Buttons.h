#pragma once
#include "core/states/GameStateManager.h"
#include "feedback/GameImpactInfo.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class AudioSystemUnit;
class UrlConfig;

/// Is heard and felt.
class ImpactButton : public ButtonBase {
  FIELDS(ImpactButton, ButtonBase, _impact)
 public:
  void SetImpactInfo(const GameImpactInfo& impact) { _impact = impact; }

 protected:
  void Click() override { _impact.Impact(); }

 private:
  GameImpactInfo _impact;
};

class ImpactScriptableButton : public ButtonBase {
  FIELDS(ImpactScriptableButton, ButtonBase, _impact)
 public:
  void SetImpactInfo(ImpactInfoAsset* impact) { _impact = impact; }

 protected:
  void Click() override;

 private:
  Ref<ImpactInfoAsset> _impact;
};

class HapticButton : public ButtonBase {
  FIELDS(HapticButton, ButtonBase, _impactFeedbackType)
 protected:
  void Click() override;

 private:
  ImpactFeedback _impactFeedbackType = ImpactFeedback::Medium;
};

class AudioButton : public ButtonBase {
  FIELDS(AudioButton, ButtonBase, _clickSound)
 protected:
  void Click() override;

 private:
  Ref<AudioSystemUnit> _clickSound;
};

/// Opens a page in the player's browser.
class OpenUrlButton : public ButtonBase {
  FIELDS(OpenUrlButton, ButtonBase, _url)
 protected:
  void Click() override;

 private:
  Ref<UrlConfig> _url;
};

/// Leads to another state of the game behind the transition. Locked for a moment after its screen has come.
class ChangeGameStateWithTransitionButton : public ButtonBase {
  FIELDS(ChangeGameStateWithTransitionButton, ButtonBase, _switchState, _turnOnInteractableInTime)
 public:
  void Show() override;
  void Hide() override;

 protected:
  void Click() override;

 private:
  GameState _switchState = GameState::None;
  float _turnOnInteractableInTime = 1;  // scaled seconds
  Task<> _interactableRoutine;
};

/// Sets another state of the game at once.
class ChangeGameStateButton : public Component, public IScreenComponent {
  FIELDS(ChangeGameStateButton, Component, _button, _switchState)
 public:
  GameState SwitchState() const { return _switchState; }
  void Show() override;

 private:
  void Click();

  Ref<engine::Button> _button;
  GameState _switchState = GameState::None;
};

}  // namespace game
