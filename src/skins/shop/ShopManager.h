#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "core/save/Saved.h"
#include "skins/shop/SectionController.h"
#include "skins/shop/SectionsContainer.h"

namespace game {

class ShopConfig : public Asset {
  FIELDS(ShopConfig, Asset)
};

class ShopManagerSaveData : public CorvanelSaveData {
  FIELDS(ShopManagerSaveData, CorvanelSaveData, GetMoneyRemainingCollects, ContainerSaves)
 public:
  /// By element. The largest number of 32 bits means without end; in a field of that size a save would limit it.
  SafeDictionary<std::string, int64_t> GetMoneyRemainingCollects;
  std::map<std::string, SectionsContainerSave> ContainerSaves;
};

/// Has the sections of the shop, which live from when somebody first asks for them.
class ShopManager : public Singleton<ShopManager> {
 public:
  ShopConfig* Config() const { return _config; }
  ShopManagerSaveData& SaveData() const { return *_saveData; }
  SectionsContainerSave& SaveOf(const SectionsContainer& container) const {
    return _saveData->ContainerSaves[container.Config().ContainerId];
  }

  /// One for each id, whoever asks.
  SectionController& GetSection(const SectionConfig& config);
  SectionController& RegisterSection(const SectionConfig& config);
  SectionsContainer& GetContainer(const SectionsContainerConfig& config);
  SectionsContainer& InitContainer(const SectionsContainerConfig& config);

  void Initialize() override;

 protected:
  void DestroyImpl() override;

 private:
  Ref<ShopConfig> _config;
  Saved<ShopManagerSaveData> _saveData;
  std::map<std::string, std::unique_ptr<SectionController>> _sections;
  std::map<std::string, std::unique_ptr<SectionsContainer>> _containers;
  bool _isInitialized = false;
};

}  // namespace game
