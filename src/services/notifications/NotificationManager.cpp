/*
 * Passes notifications from the game to a registrar, and the player's answers back as events of
 * the manager. OnCreated has to run first: it fills the category list from the assets and makes
 * the registrar that the other calls use without a check. Scheduling then needs only a category
 * id, whose texts are looked up in that list.
 */
#include "services/notifications/NotificationManager.h"

namespace game {

REGISTER(NotificationData)
REGISTER(NotificationManager)

NotificationInfo NotificationData::GetInfo() const {
  return {notificationId, title,       subtitle,           body,        categoryIdentifier, data,
          showBadge,      channelName, channelDescription, largeIconId, smallIconId};
}

void MockNotificationRegistrar::Initialize() {
  AppLaunchFromPushDetected("", "");
  RuntimePushDetected("", "");
}
void MockNotificationRegistrar::RegisterNotification(const NotificationInfo&, const NotificationTimeInfo&) {
  log::Error("NOTIFICATIONS WORK ONLY ON IOS AND ANDROID");
}

void NotificationDataProvider::Initialize() {
  // Cleared first, so that a second call does not leave each category in the list twice.
  LocalCategoriesInfo.clear();
  for (const auto& category : localCategories) LocalCategoriesInfo.push_back(category->GetInfo());
}

NotificationInfo NotificationDataProvider::GetNotificationInfo(const std::string& categoryId) const {
  for (const NotificationInfo& info : LocalCategoriesInfo)
    if (info.CategoryIdentifier == categoryId) return info;
  log::Warning("Trying to find category: {} that doesn't exist in config", categoryId);
  return {};
}

void NotificationManager::OnCreated() {
  // A later manager leaves this pointer alone, but still gets a registrar of its own.
  if (!_instance) _instance = this;
  dataProvider.Initialize();
  _registrar = std::make_unique<MockNotificationRegistrar>();
  using Words = const std::string&;
  _registrar->AppLaunchFromPushDetected.Add(
      this, [this](Words category, Words data) { AppLaunchFromPushDetected(category, data); });
  _registrar->RuntimePushDetected.Add(this,
                                      [this](Words category, Words data) { RuntimePushDetected(category, data); });
  // Comes after both subscriptions, because the mock raises its events inside Initialize and a
  // listener added later would miss them.
  _registrar->Initialize();
}

void NotificationManager::RegisterNotification(const std::string& categoryId, const NotificationTimeInfo& time) {
  _registrar->RegisterNotification(dataProvider.GetNotificationInfo(categoryId), time);
}

void NotificationManager::OnFocus(bool focused) { _registrar->OnApplicationFocused(focused); }
void NotificationManager::OnDestroyed() { _registrar->Dispose(); }

}  // namespace game
