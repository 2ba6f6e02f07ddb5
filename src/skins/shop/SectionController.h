#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/BoolValuesList.h"
#include "skins/shop/SectionConfig.h"

namespace game {

class SectionController;
class SectionEntity;
class ShopManager;

/// What one element of a section does.
class SectionEntityExt : public HostExt<SectionEntity> {
 public:
  SectionEntity& Entity() const { return *Host(); }
};

class SectionEntity : public Object {
 public:
  SectionEntity(const SectionElementInfo& info, ShopManager& manager, SectionController& section);

  const SectionElementInfo& Info() const { return *_info; }
  ShopManager& Manager() const { return *_manager; }
  SectionController& Section() const { return *_section; }
  ExtController<SectionEntityExt>& Exts() { return _exts; }

  void Initialize() { _exts.Initialize(); }
  void Dispose() { _exts.Dispose(); }

 private:
  Ref<const SectionElementInfo> _info;
  Ref<ShopManager> _manager;
  Ref<SectionController> _section;
  SectionElementInfo::EntityExts _ownExts;
  ExtController<SectionEntityExt> _exts{this};
};

/// Adds to a section as a whole.
class SectionControllerExt : public HostExt<SectionController> {
 public:
  SectionController& Controller() const { return *Host(); }
};

/// Lets the parts of one element say, each under its own key, that there is something for the player.
class NotificationEntityExt : public SectionEntityExt {
 public:
  OrBoolValuesList IsNotification;
};

/// Whether there is in any element of the section.
class NotificationControllerExt : public SectionControllerExt {
 public:
  ChangeableValue<bool> IsNotification;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;

 private:
  void Refresh();
  std::vector<Ref<NotificationEntityExt>> _notificationEntities;
};

/// A section of the shop while the game runs, whether a page shows it or not.
class SectionController : public Object {
 public:
  SectionController(const SectionConfig& config, ShopManager& manager);

  Event<> OnTabSelected;

  const SectionConfig& Config() const { return *_config; }
  /// In the order of the configuration.
  const std::vector<std::unique_ptr<SectionEntity>>& Entities() const { return _entities; }
  ExtController<SectionControllerExt>& Exts() { return _exts; }
  NotificationControllerExt& NotificationExt() { return _notificationExt; }
  /// Of the first element that has one.
  template <class T>
  T* GetEntityExt() const {
    for (const auto& entity : _entities)
      if (T* found = entity->Exts().template GetExt<T>()) return found;
    return nullptr;
  }

  void Initialize();
  void Dispose();

 private:
  Ref<const SectionConfig> _config;
  std::vector<std::unique_ptr<SectionEntity>> _entities;
  NotificationControllerExt _notificationExt;
  ExtController<SectionControllerExt> _exts{this};
};

}  // namespace game
