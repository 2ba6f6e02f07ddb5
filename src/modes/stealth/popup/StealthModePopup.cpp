/*
 * Drives the exts of the event's popups through the popup's own life, and runs the menu buttons
 * that lead there. The main popup calls PreInitialize before it is shown, Initialize when shown,
 * StartDispose when hiding begins and Dispose when it has ended. The inactive popup maps its
 * controller to a shorter path. The menu button mirrors the manager's time, activity, notification
 * and conditions while it is shown.
 */
#include "modes/stealth/popup/StealthModePopup.h"

#include "modes/stealth/StealthModeManager.h"
#include "screens/ScreensManager.h"
#include "ui/pointer/ButtonListener.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(StealthModePopup)
REGISTER(InactiveStealthPopup)
REGISTER(InfoStealthPopup)
REGISTER(LockStealthPopup)
REGISTER(LockStealthButtonView)
REGISTER(StealthModeButtonView)
REGISTER(StealthConditionAnimatedUiButton)

namespace {

StealthModeManager& Manager() { return StealthModeManager::Instance(); }

}  // namespace

void StealthModePopup::Create() {
  for (const auto* list : {&_exts, &_exts1}) ExtController.AddExts(*list);
  // The exts are added and created before the base popup's own Create runs.
  ExtController.Create();
  PopupBase::Create();
}
void StealthModePopup::PreShowImpl() {
  PopupBase::PreShowImpl();
  // This step hands the levels to the cards and sets up the bar, so it has to come before
  // Initialize, where the bar starts to fill and to open chests.
  for (StealthExtBase* ext : ExtController.Exts()) ext->PreInitialize();
}
void StealthModePopup::ShowImpl() {
  PopupBase::ShowImpl();
  ExtController.Initialize();
  _shown.Hear(_anyUiListener->EventPointerDown, this, &StealthModePopup::AnyUiDown);
}
void StealthModePopup::HideStartImpl() {
  PopupBase::HideStartImpl();
  // The exts stop running work here, such as tweens and waits, while their views still exist;
  // Dispose gives the views back after the popup is hidden.
  for (StealthExtBase* ext : ExtController.Exts()) ext->StartDispose();
}
void StealthModePopup::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  ExtController.Dispose();
}
void StealthModePopup::CloseButtonClicked() {
  PopupBase::CloseButtonClicked();
  Manager().HidePopup();
}

void InactiveStealthPopup::Create() {
  // The three steps are create, initialize and dispose. PreInitialize stands in for the second, so
  // an ext here gets neither InitializeImpl nor StartDisposeImpl, and one that relies on them is
  // only half at work in this popup.
  _extController = game::ExtController<StealthExtBase>({this, [this](StealthExtBase& ext) { ext.Create(*this); }},
                                                       {this, [](StealthExtBase& ext) { ext.PreInitialize(); }},
                                                       {this, [](StealthExtBase& ext) { ext.Dispose(); }});
  for (const auto* list : {&_exts, &_exts1}) _extController.AddExts(*list);
  _extController.Create();
  PopupBase::Create();
}
void InactiveStealthPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _extController.Initialize();
}
void InactiveStealthPopup::HideImpl() {
  PopupBase::HideImpl();
  _extController.Dispose();
}
void InactiveStealthPopup::CloseButtonClicked() {
  PopupBase::CloseButtonClicked();
  Manager().HidePopup();
}

// ---- In the menu

void LockStealthButtonView::Click() { ScreensManager::Instance().ShowPopup<LockStealthPopup>(); }

void StealthModeButtonView::Show() {
  ButtonBase::Show();
  _shown.Hear(Manager().EventTime.OnValueChangedEvent, this, &StealthModeButtonView::RefreshTime);
  _shown.Hear(Manager().SaveData().IsActiveEvent.OnValueChangedEvent, this, &StealthModeButtonView::RefreshActive);
  _shown.Hear(Manager().IsNotification.OnValueChangedEvent, this, &StealthModeButtonView::RefreshNotification);
  CommonConditionsUtils::AddListener(Manager().Config().Conditions,
                                     _shown.Listener(this, &StealthModeButtonView::RefreshConditions));
  // The listeners above report later changes; these calls set the look for the present values,
  // which may have changed while the button was hidden.
  RefreshTime(Manager().EventTime.Value());
  RefreshActive(Manager().IsActiveEvent());
  RefreshNotification(Manager().IsNotification.Value());
  RefreshConditions();
}
void StealthModeButtonView::Click() { Manager().ShowPopup(); }

void StealthModeButtonView::RefreshTime(TimeSpan left) {
  // Clamped at zero, so a time that is over doesn't show as negative.
  _timeText->SetPlainText(TimeSpanUtils::TimeToString(std::max(left, TimeSpan()), _timeInfo));
}
void StealthModeButtonView::RefreshConditions() {
  _activeManagerSwitchable->SwitchActivity(CommonConditionsUtils::IsConditionsSuccess(Manager().Config().Conditions));
}
void StealthModeButtonView::RefreshNotification(bool isOn) { _notificationSwitcher->SwitchActivity(isOn); }
void StealthModeButtonView::RefreshActive(bool isOn) { _activeEventSwitcher->SwitchActivity(isOn); }

void StealthConditionAnimatedUiButton::Create() {
  ConditionAnimatedUiButton::Create();
  // A screen set in the fields wins. Otherwise the root is tried, and the cast gives null when the
  // button stands in some other popup; Show then skips the listener, and a touch doesn't start the
  // hiding from here.
  if (!_levelScreen) _levelScreen = dynamic_cast<StealthModePopup*>(VisualRoot());
}
void StealthConditionAnimatedUiButton::Show() {
  ConditionAnimatedUiButton::Show();
  if (_levelScreen) _shown.Hear(_levelScreen->OnAnyUiDownEvent, this, &StealthConditionAnimatedUiButton::StartHide);
}

}  // namespace game
