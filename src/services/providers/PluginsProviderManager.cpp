/*
 * Brings up the configured SDKs in two passes: Initialize gives each provider its data, and Load,
 * which must come later, initializes them in the same order.
 */
#include "services/providers/PluginsProviderManager.h"

#include "core/config/GameConfigsProvider.h"

namespace game {

REGISTER(ProviderDataExt)
REGISTER(PluginProvidersDataImpl)
REGISTER(PluginProvidersConfig)

void PluginsProviderManager::Initialize() {
  const auto* config = GameConfigsProvider::Instance().GetConfig<PluginProvidersConfig>();
  // The list then stays empty, and Load does nothing.
  if (!config) return;
  for (const auto& data : config->Datas) {
    IPluginProvider& provider = data->NewProvider();
    provider.SetupProviderData(*data);
    _providers.emplace_back(&provider);
  }
}

void PluginsProviderManager::Load() {
  for (const auto& provider : _providers)
    if (provider) provider->InitializeProvider();
}

}  // namespace game
