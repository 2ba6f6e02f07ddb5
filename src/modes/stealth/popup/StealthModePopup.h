#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/time/TimeVisualize.h"
#include "modes/stealth/popup/StealthExts.h"
#include "screens/conditions/ConditionAnimatedUiButton.h"

namespace game {

class ButtonListener;

struct StealthModePopupShowInfo : PopupShowInfo {
  std::vector<Ref<ItemEntity>> Items;
};

/// The event: a card for each level, the bar with its chests, the time that is left.
class StealthModePopup : public PopupBase {
  FIELDS(StealthModePopup, PopupBase, _anyUiListener, _exts, _exts1)
 public:
  Event<> OnAnyUiDownEvent;  // a finger went down anywhere on it
  game::ExtController<StealthExtBase> ExtController{this};

  void Create() override;

 protected:
  void PreShowImpl() override;
  void ShowImpl() override;
  void HideStartImpl() override;
  void HideFinishImpl() override;
  void CloseButtonClicked() override;

 private:
  void AnyUiDown() { OnAnyUiDownEvent(); }

  Ref<ButtonListener> _anyUiListener;
  std::vector<std::unique_ptr<StealthExtBase>> _exts, _exts1;
};

/// Between two events: when the next one comes.
class InactiveStealthPopup : public PopupBase {
  FIELDS(InactiveStealthPopup, PopupBase, _exts, _exts1)
 public:
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  void CloseButtonClicked() override;

 private:
  std::vector<std::unique_ptr<StealthExtBase>> _exts, _exts1;
  game::ExtController<StealthExtBase> _extController;
};

class InfoStealthPopup : public PopupBase {
  FIELDS(InfoStealthPopup, PopupBase)
};
class LockStealthPopup : public PopupBase {
  FIELDS(LockStealthPopup, PopupBase)
};
class LockStealthButtonView : public ButtonBase {
  FIELDS(LockStealthButtonView, ButtonBase)
 protected:
  void Click() override;
};

/// In the menu: opens the event, and tells how long it lasts and whether there is something new.
class StealthModeButtonView : public ButtonBase {
  FIELDS(StealthModeButtonView, ButtonBase, _timeText, _timeInfo, _activeManagerSwitchable, _notificationSwitcher,
         _activeEventSwitcher)
 public:
  void Show() override;

 protected:
  void Click() override;

 private:
  void RefreshTime(TimeSpan left);
  void RefreshConditions();
  void RefreshNotification(bool isOn);
  void RefreshActive(bool isOn);

  Ref<TextUniversal> _timeText;
  TimeVisualizeInfo _timeInfo;
  Ref<SwitchableUiElementBase> _activeManagerSwitchable, _notificationSwitcher, _activeEventSwitcher;
};

/// Its bubble goes with the next touch.
class StealthConditionAnimatedUiButton : public ConditionAnimatedUiButton {
  FIELDS(StealthConditionAnimatedUiButton, ConditionAnimatedUiButton, _levelScreen)
 public:
  void Show() override;

 protected:
  void Create() override;

 private:
  Ref<StealthModePopup> _levelScreen;
};

}  // namespace game
