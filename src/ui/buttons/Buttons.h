#pragma once
#include "core/states/GameStateManager.h"
#include "feedback/GameImpactInfo.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

class AudioSystemUnit;
class UrlConfig;

/// What a tap is heard and felt like. It listens for good and before all others, since what they do may end the screen.
class FeedbackButton : public ButtonBase {
  FIELDS(FeedbackButton, ButtonBase)
 public:
  void Show() override {}

 protected:
  void Create() override;
};

class ImpactButton : public FeedbackButton {
  FIELDS(ImpactButton, FeedbackButton, _impact)
 public:
  void SetImpactInfo(const GameImpactInfo& impact) { _impact = impact; }

 protected:
  void Click() override { _impact.Impact(); }

 private:
  GameImpactInfo _impact;
};

class ImpactScriptableButton : public FeedbackButton {
  FIELDS(ImpactScriptableButton, FeedbackButton, _impact)
 public:
  void SetImpactInfo(ImpactInfoAsset* impact) { _impact = impact; }

 protected:
  void Click() override;

 private:
  Ref<ImpactInfoAsset> _impact;
};

class HapticButton : public FeedbackButton {
  FIELDS(HapticButton, FeedbackButton, _impactFeedbackType)
 protected:
  void Click() override;

 private:
  ImpactFeedback _impactFeedbackType = ImpactFeedback::Medium;
};

class AudioButton : public FeedbackButton {
  FIELDS(AudioButton, FeedbackButton, _clickSound)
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
