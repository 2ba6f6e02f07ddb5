#include "skins/shop/ShopManager.h"

#include "core/config/GameConfigsProvider.h"

namespace game {

REGISTER(ShopConfig)
REGISTER_AS(ShopManagerSaveData, "Game.Shop.ShopManagerSaveData")

void ShopManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<ShopConfig>();
  _saveData.Load();
  for (const auto& [id, section] : _sections) section->Initialize();
  for (const auto& [id, container] : _containers) container->Initialize();
  _isInitialized = true;
  Singleton::Initialize();
}

void ShopManager::DestroyImpl() {
  for (const auto& [id, section] : _sections) section->Dispose();
  for (const auto& [id, container] : _containers) container->Dispose();
  _sections.clear();
  _containers.clear();
  Singleton::DestroyImpl();
}

SectionController& ShopManager::GetSection(const SectionConfig& config) {
  if (const auto known = _sections.find(config.SectionId()); known != _sections.end()) return *known->second;
  SectionController& section = RegisterSection(config);
  if (_isInitialized) section.Initialize();
  return section;
}

SectionController& ShopManager::RegisterSection(const SectionConfig& config) {
  return *(_sections[config.SectionId()] = std::make_unique<SectionController>(config, *this));
}

SectionsContainer& ShopManager::GetContainer(const SectionsContainerConfig& config) {
  if (const auto known = _containers.find(config.ContainerId); known != _containers.end()) return *known->second;
  SectionsContainer& container = InitContainer(config);
  if (_isInitialized) container.Initialize();
  return container;
}

SectionsContainer& ShopManager::InitContainer(const SectionsContainerConfig& config) {
  return *(_containers[config.ContainerId] = std::make_unique<SectionsContainer>(config, *this));
}

}  // namespace game
