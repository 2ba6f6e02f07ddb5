#pragma once
#include "core/collections/ListUtills.h"
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace game {

class PluginProvidersDataImpl;

/// Brings up one outside SDK.
struct IPluginProvider {
  virtual ~IPluginProvider() = default;
  virtual void SetupProviderData(PluginProvidersDataImpl& data) = 0;
  virtual void InitializeProvider() = 0;
};

/// Further settings that other parts of the game attach to an SDK's entry.
class ProviderDataExt : public Object {
  FIELDS(ProviderDataExt, Object)
};

/// An SDK's entry in the configuration.
class PluginProvidersDataImpl : public Object {
  FIELDS(PluginProvidersDataImpl, Object, _exts)
 public:
  /// Made when first asked for.
  virtual IPluginProvider& NewProvider() const = 0;
  /// None when there is none of this kind.
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }

 private:
  std::vector<std::unique_ptr<ProviderDataExt>> _exts;
};

class PluginProvidersConfig : public Asset {
  FIELDS(PluginProvidersConfig, Asset, Datas)
 public:
  /// In the order in which they are brought up.
  std::vector<std::unique_ptr<PluginProvidersDataImpl>> Datas;
  template <class T>
  T* TryGetData() const {
    return ListUtills::GetTElement<T>(Datas);
  }
};

/// Base of the providers. An entry of another kind leaves them without data.
template <class T, class PData>
class PluginProviderBase : public Singleton<T>, public IPluginProvider {
 public:
  void SetupProviderData(PluginProvidersDataImpl& data) override {
    auto* own = dynamic_cast<PData*>(&data);
    if (!own) return;
    Data = own;
    SetupImpl();
  }
  void InitializeProvider() override { InitializeWithDataImpl(); }

 protected:
  virtual void SetupImpl() {}
  virtual void InitializeWithDataImpl() {}
  Ref<PData> Data;
};

/// Makes the configured providers, then brings up their SDKs.
class PluginsProviderManager : public Singleton<PluginsProviderManager> {
 public:
  const std::vector<Ref<IPluginProvider>>& Providers() const { return _providers; }
  void Load();

  void Initialize() override;

 private:
  std::vector<Ref<IPluginProvider>> _providers;
};

}  // namespace game
