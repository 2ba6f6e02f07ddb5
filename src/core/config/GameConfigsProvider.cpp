/*
 * Keeps configuration assets grouped by class and looks them up there. The default catalog fills
 * the groups at initialization, and installers in scenes add to them or replace them. All of them
 * go through `RegisterConfigs`, which keeps out nulls and repeats.
 */
#include "core/config/GameConfigsProvider.h"
#include "engine/assets/Assets.h"

namespace game {

REGISTER(GameConfigsCatalog)
REGISTER(GameConfigsInstaller)

void GameConfigsProvider::Initialize() { LoadDefaultCatalog(); }

void GameConfigsProvider::LoadDefaultCatalog() {
  // Without a catalog the registry simply stays as it is.
  if (const auto* catalog = Assets::TryLoad<GameConfigsCatalog>(DefaultCatalogResourcePath))
    RegisterConfigs(catalog->Configs());
}

void GameConfigsProvider::RegisterConfigs(const std::vector<Ref<Asset>>& configs, bool clearBeforeRegister) {
  if (clearBeforeRegister) _configsDictionary.clear();
  for (const Ref<Asset>& config : configs) {
    if (!config) continue;
    const ClassInfo* type = &config->Class();
    auto entry = std::find_if(_configsDictionary.begin(), _configsDictionary.end(),
                              [&](const auto& one) { return one.first == type; });
    // A group is made only together with its first asset, so no group is ever empty.
    if (entry == _configsDictionary.end()) entry = _configsDictionary.insert(entry, {type, {}});
    auto& list = entry->second;
    if (std::find(list.begin(), list.end(), config.Get()) == list.end()) list.push_back(config);
  }
}

std::vector<Asset*> GameConfigsProvider::Configs() const {
  std::vector<Asset*> result;
  for (const auto& [type, list] : _configsDictionary) result.insert(result.end(), list.begin(), list.end());
  return result;
}

Asset* GameConfigsProvider::Find(const ClassInfo& type, std::string_view key) const {
  for (const auto& [known, list] : _configsDictionary) {
    if (known != &type) continue;
    // An empty key is found in every name, so it gives the first asset that is there.
    const auto named = std::find_if(list.begin(), list.end(),
                                    [&](Asset* one) { return one && one->Name().find(key) != std::string::npos; });
    // `front()` needs a group with at least one asset, which `RegisterConfigs` ensures.
    return named == list.end() ? list.front() : *named;
  }
  log::Error("Config not found {}", type.fullName);
  return nullptr;
}

void GameConfigsInstaller::OnCreated() {
  // The catalog goes first, since it may clear the registry; the installer's own assets would be
  // lost if they came before it.
  if (_catalog) GameConfigsProvider::Instance().RegisterConfigs(_catalog->Configs(), _replaceRegisteredConfigs);
  if (!_configs.empty()) GameConfigsProvider::Instance().RegisterConfigs(_configs);
}

}  // namespace game
