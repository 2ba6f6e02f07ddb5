#pragma once
#include "screens/sections/SectionSelectionButton.h"
#include "skins/shop/SectionEntityView.h"
#include "skins/shop/SectionsContainer.h"
#include "ui/buttons/ButtonBase.h"

namespace game {

// The dots that tell of something to do in the shop. Whoever has looked is not told again, until there is news.

/// On an element.
class NotificationEntityViewExt : public SectionEntityViewExt {
  FIELDS(NotificationEntityViewExt, SectionEntityViewExt, _notificationSwitcher)
 protected:
  void InitializeImpl() override;

 private:
  void Refresh();
  Ref<SwitchableUiElementBase> _notificationSwitcher;
  Ref<NotificationEntityExt> _notificationExt;
};

/// On the tab of a page, until the player has opened it.
class NotificationSectionSelectionExt : public SectionSelectionExt {
  FIELDS(NotificationSectionSelectionExt, SectionSelectionExt, _switchableAttentionMarker)
 public:
  void OnSectionSelected() override;

 protected:
  void CreateImpl() override { _isNotificationShowed = false; }
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Changed(bool) { Refresh(); }
  void Refresh();

  Ref<SwitchableUiElementBase> _switchableAttentionMarker;
  Ref<NotificationControllerExt> _notificationSectionExt;
  bool _isNotificationShowed = false;
};

/// On each button that leads to the shop, until one of them or its tab is tapped.
class ShopButtonNotification : public ButtonBase {
  FIELDS(ShopButtonNotification, ButtonBase, _containerConfig, _notificationSwitcher)
 public:
  void Show() override;

 protected:
  void Create() override;
  void Click() override;

 private:
  void Changed(bool) { Refresh(); }
  void Refresh();

  Ref<SectionsContainerConfig> _containerConfig;
  Ref<SwitchableUiElementBase> _notificationSwitcher;
  Ref<SectionsContainer> _container;
};

}  // namespace game
