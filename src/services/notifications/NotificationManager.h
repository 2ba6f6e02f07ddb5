#pragma once
#include "core/Engine.h"
#include "core/time/DateTime.h"
#include "engine/assets/Asset.h"

namespace game {

/// The texts of one kind of notification, as they are scheduled.
struct NotificationInfo {
  std::string NotificationId, Title, Subtitle, Body, CategoryIdentifier, Data;
  bool ShowBadge = false;
  std::string ChannelName, ChannelDescription, LargeIconId, SmallIconId;
};

/// The same as configured.
class NotificationData : public Asset {
  FIELDS(NotificationData, Asset, notificationId, title, subtitle, body, categoryIdentifier, data, showBadge,
         channelName, channelDescription, largeIconId, smallIconId)
 public:
  std::string notificationId, title, subtitle, body, categoryIdentifier, data;
  bool showBadge = false;
  std::string channelName, channelDescription, largeIconId, smallIconId;
  NotificationInfo GetInfo() const;
};

struct NotificationTimeInfo {
  NotificationTimeInfo(DateTime fireDate, TimeSpan repeatInterval, int32_t timesToShowCount)
      : FireDate(fireDate), RepeatInterval(repeatInterval), TimesToShowCount(std::max(timesToShowCount, 1)) {}
  DateTime FireDate;
  TimeSpan RepeatInterval;
  int32_t TimesToShowCount;
};

/// The platform's part: it shows notifications when their time has come, and tells when the player answers one.
class INotificationRegistrar : public Object {
 public:
  // With the category and the notification's data.
  Event<const std::string&, const std::string&> AppLaunchFromPushDetected;
  Event<const std::string&, const std::string&> RuntimePushDetected;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  virtual void RegisterNotification(const NotificationInfo& info, const NotificationTimeInfo& time) = 0;
  virtual void ResetCategory(const std::string& categoryId) = 0;
  virtual void OnApplicationFocused(bool hasFocus) = 0;
  virtual void CheckAppLaunchFromPush() = 0;
};

/// For platforms without notifications.
class MockNotificationRegistrar : public INotificationRegistrar {
 public:
  void Initialize() override;
  void Dispose() override {}
  void RegisterNotification(const NotificationInfo& info, const NotificationTimeInfo& time) override;
  void ResetCategory(const std::string&) override {}
  void OnApplicationFocused(bool) override {}
  void CheckAppLaunchFromPush() override {}
};

class NotificationDataProvider {
 public:
  VALUE(NotificationDataProvider, localCategories)
  std::vector<Ref<NotificationData>> localCategories;
  std::vector<NotificationInfo> LocalCategoriesInfo;

  void Initialize();
  /// Empty, with a warning, for an unknown category.
  NotificationInfo GetNotificationInfo(const std::string& categoryId) const;
};

/// Schedules notifications by their category. The first one made is the one that everybody uses.
class NotificationManager : public Component {
  FIELDS(NotificationManager, Component, dataProvider)
 public:
  static NotificationManager* I() { return _instance; }

  Event<const std::string&, const std::string&> AppLaunchFromPushDetected;
  Event<const std::string&, const std::string&> RuntimePushDetected;

  void RegisterNotification(const std::string& categoryId, const NotificationTimeInfo& time);
  void ClearPushCategoryData(const std::string& categoryId) { _registrar->ResetCategory(categoryId); }
  void CheckAppLaunchFromPush() { _registrar->CheckAppLaunchFromPush(); }

  void OnCreated() override;
  void OnFocus(bool focused) override;
  void OnDestroyed() override;

 private:
  static inline Ref<NotificationManager> _instance;
  NotificationDataProvider dataProvider;
  std::unique_ptr<INotificationRegistrar> _registrar;
};

}  // namespace game
