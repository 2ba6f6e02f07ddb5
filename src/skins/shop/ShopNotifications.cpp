#include "skins/shop/ShopNotifications.h"

#include "screens/sections/SectionBase.h"
#include "skins/shop/ShopManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(NotificationEntityViewExt)
REGISTER(NotificationSectionSelectionExt)
REGISTER(ShopButtonNotification)

void NotificationEntityViewExt::InitializeImpl() {
  _notificationExt = View().Entity().Exts().GetExt<NotificationEntityExt>();
  if (!_notificationExt) return;
  _heard.Hear(_notificationExt->IsNotification.OnValueRefreshed, this, &NotificationEntityViewExt::Refresh);
  Refresh();
}
void NotificationEntityViewExt::Refresh() {
  _notificationSwitcher->SwitchActivity(_notificationExt->IsNotification.Result());
}

void NotificationSectionSelectionExt::InitializeImpl() {
  SectionBase* section = SelectionView()->Section();
  if (const auto* page = dynamic_cast<ISectionViewController*>(section))
    _notificationSectionExt = &page->SectionController().NotificationExt();
  if (!_notificationSectionExt) return;
  _heard.Hear(section->IsActive.OnValueChangedEvent, this, &NotificationSectionSelectionExt::Changed);
  _heard.Hear(_notificationSectionExt->IsNotification.OnValueChangedEvent, this,
              &NotificationSectionSelectionExt::Changed);
  Refresh();
}
void NotificationSectionSelectionExt::DisposeImpl() { _notificationSectionExt = nullptr; }
void NotificationSectionSelectionExt::OnSectionSelected() {
  _isNotificationShowed = true;
  if (_notificationSectionExt) _notificationSectionExt->Controller().OnTabSelected();
  Refresh();
}
void NotificationSectionSelectionExt::Refresh() {
  const bool hasNews = _notificationSectionExt && _notificationSectionExt->IsNotification.Value();
  if (!hasNews) _isNotificationShowed = false;
  _switchableAttentionMarker->SwitchActivity(hasNews && !SelectionView()->Section()->IsActive.Value() &&
                                             !_isNotificationShowed);
}

void ShopButtonNotification::Create() {
  ButtonBase::Create();
  _container = &ShopManager::Instance().GetContainer(*_containerConfig);
}
void ShopButtonNotification::Show() {
  ButtonBase::Show();
  _shown.Hear(_container->IsNotification.OnValueChangedEvent, this, &ShopButtonNotification::Changed);
  Refresh();
}
void ShopButtonNotification::Click() {
  ButtonBase::Click();
  _container->ButtonClicked();
  Refresh();
}
void ShopButtonNotification::Refresh() {
  _notificationSwitcher->SwitchActivity(_container->IsNotification.Value() && !_container->IsSeen());
}

}  // namespace game
