#include "skins/shop/SectionController.h"

#include "skins/shop/ShopManager.h"

namespace game {

REGISTER(SectionElementInfo)
REGISTER(SectionConfig)
REGISTER(SectionsContainerConfig)

SectionEntity::SectionEntity(const SectionElementInfo& info, ShopManager& manager, SectionController& section)
    : _info(&info), _manager(&manager), _section(&section) {
  info.FillExts(_ownExts);
  _exts.AddExts(_ownExts);
  _exts.Create();
}

void NotificationControllerExt::CreateImpl() {
  for (const auto& entity : Controller().Entities())
    if (auto* ext = entity->Exts().GetExt<NotificationEntityExt>()) _notificationEntities.push_back(ext);
}

void NotificationControllerExt::InitializeImpl() {
  for (const auto& entity : _notificationEntities)
    _heard.Hear(entity->IsNotification.OnValueRefreshed, this, &NotificationControllerExt::Refresh);
  Refresh();
}

void NotificationControllerExt::Refresh() {
  IsNotification.SetValue(
      std::ranges::any_of(_notificationEntities, [](const auto& entity) { return entity->IsNotification.Result(); }));
}

SectionController::SectionController(const SectionConfig& config, ShopManager& manager) : _config(&config) {
  _exts.AddExt(_notificationExt);
  for (const auto& info : config.Elements())
    _entities.push_back(std::make_unique<SectionEntity>(*info, manager, *this));
  _exts.Create();
}

void SectionController::Initialize() {
  _exts.Initialize();
  for (const auto& entity : _entities) entity->Initialize();
}

void SectionController::Dispose() {
  for (const auto& entity : _entities) entity->Dispose();
  _exts.Dispose();
}

}  // namespace game
