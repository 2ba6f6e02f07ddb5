#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "core/time/TimeInfo.h"
#include "engine/assets/Asset.h"
#include "feedback/GameImpactInfo.h"

namespace game {

class CheatImpl;
struct CheatInfo;

/// What a code does, with its settings.
class CheatConfigImpl : public Object {
  FIELDS(CheatConfigImpl, Object)
 public:
  virtual std::unique_ptr<CheatImpl> CreateImpl() const { return nullptr; }
};

/// The same at work. It is kept, and used each time that the code is written.
class CheatImpl : public Object {
 public:
  explicit CheatImpl(const CheatConfigImpl& config) : Config(&config) {}
  const CheatInfo& Data() const { return *_data; }
  void Initialize(const CheatInfo& data) { _data = &data; }
  virtual void ActivateCheat() {}

 protected:
  Ref<const CheatConfigImpl> Config;

 private:
  const CheatInfo* _data = nullptr;  // of the configuration
};

/// Shows all products of the store.
class ShowInAppsPopupCheatConfigImpl : public CheatConfigImpl {
  FIELDS(ShowInAppsPopupCheatConfigImpl, CheatConfigImpl)
 public:
  std::unique_ptr<CheatImpl> CreateImpl() const override;
};
/// Sets the game's clock forward.
class CheatDateConfigImpl : public CheatConfigImpl {
  FIELDS(CheatDateConfigImpl, CheatConfigImpl, AddTime)
 public:
  TimeInfo AddTime;
  std::unique_ptr<CheatImpl> CreateImpl() const override;
};

struct CheatInfo {
  VALUE(CheatInfo, Key, CheatConfig, AnalyticsKey)
  std::string Key;  // as it is written, in small letters or capitals
  std::unique_ptr<CheatConfigImpl> CheatConfig;
  std::string AnalyticsKey;
};

class CheatsConfig : public Asset {
  FIELDS(CheatsConfig, Asset, HasAnalytics, ActivateImpact, Cheats, CheatPopup)
 public:
  bool HasAnalytics = true;
  GameImpactInfo ActivateImpact;
  std::vector<CheatInfo> Cheats;
  ResourceAssetLink CheatPopup;

  void OnLoaded() override;
};

/// Codes that testers write into a small popup.
class CheatsManager : public Singleton<CheatsManager> {
 public:
  /// None for an unknown code.
  CheatImpl* TryActivateCheat(const std::string& key);
  void ShowPopup();
  void Initialize() override;

 private:
  Ref<CheatsConfig> _config;
  std::map<std::string, std::unique_ptr<CheatImpl>> _cheats;  // by code, in small letters
};

}  // namespace game
