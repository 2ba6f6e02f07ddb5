#pragma once
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace game {

/// The list of configuration assets that the game starts with.
class GameConfigsCatalog : public Asset {
  FIELDS(GameConfigsCatalog, Asset, _configs)
 public:
  const std::vector<Ref<Asset>>& Configs() const { return _configs; }

 private:
  std::vector<Ref<Asset>> _configs;
};

/// Finds configuration assets by their exact class and, where there are several, by a part of their name.
class GameConfigsProvider : public Singleton<GameConfigsProvider> {
 public:
  static constexpr std::string_view DefaultCatalogResourcePath = "_ConfigsCatalog";

  void Initialize() override;
  void LoadDefaultCatalog();
  void RegisterConfigs(const std::vector<Ref<Asset>>& configs, bool clearBeforeRegister = false);
  std::vector<Asset*> Configs() const;

  /// None, with an error in the log, when no asset of exactly this class is registered. The first one whose name
  /// contains the key, or else the first one.
  template <class T>
  T* GetConfig(std::string_view key = "") const {
    return static_cast<T*>(Find(T::StaticClass(), key));
  }

 private:
  Asset* Find(const ClassInfo& type, std::string_view key) const;

  // In the order in which the classes came.
  std::vector<std::pair<const ClassInfo*, std::vector<Ref<Asset>>>> _configsDictionary;
};

/// Registers configuration assets when its scene object is created.
class GameConfigsInstaller : public Component {
  FIELDS(GameConfigsInstaller, Component, _catalog, _configs, _replaceRegisteredConfigs)
 public:
  void OnCreated() override;

 private:
  Ref<GameConfigsCatalog> _catalog;
  std::vector<Ref<Asset>> _configs;
  bool _replaceRegisteredConfigs = false;
};

}  // namespace game
