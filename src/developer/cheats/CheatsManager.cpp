/*
 * Builds one lasting object for each configured cheat and runs it when its code is written.
 * `OnLoaded` rejects entries without a `CheatConfig` and duplicate codes, and `Initialize` relies
 * on that when it fills the map. Without a configuration the map stays empty, so every code is
 * unknown and no popup opens.
 */
#include "developer/cheats/CheatsManager.h"

#include <set>

#include "analytics/AnalyticsManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/StringUtils.h"
#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"

namespace game {

REGISTER(CheatConfigImpl)
REGISTER(ShowInAppsPopupCheatConfigImpl)
REGISTER(CheatDateConfigImpl)
REGISTER(CheatsConfig)

namespace {

constexpr const char* kActivateEventName = "activate_cheat";
constexpr const char* kCheatName = "name";

class ShowInAppsPopupCheatImpl : public CheatImpl {
 public:
  using CheatImpl::CheatImpl;
  void ActivateCheat() override { InAppManager::Instance().ShowDebugPopup(); }
};

class CheatDateImpl : public CheatImpl {
 public:
  // The span is read once here; each activation passes the same one again.
  explicit CheatDateImpl(const CheatDateConfigImpl& config) : CheatImpl(config), _time(config.AddTime.Time()) {}
  void ActivateCheat() override { CommonDateManager::Instance().AddDebugTime(_time); }

 private:
  const TimeSpan _time;
};

// Check, map and lookup share this form, so "Gold" and "GOLD" are one code.
std::string Written(const std::string& key) { return StringUtils::ToCase(key, StringCaseType::Lower); }

}  // namespace

std::unique_ptr<CheatImpl> ShowInAppsPopupCheatConfigImpl::CreateImpl() const {
  return std::make_unique<ShowInAppsPopupCheatImpl>(*this);
}
std::unique_ptr<CheatImpl> CheatDateConfigImpl::CreateImpl() const { return std::make_unique<CheatDateImpl>(*this); }

void CheatsConfig::OnLoaded() {
  std::set<std::string> codes;
  for (const CheatInfo& info : Cheats) {
    if (!info.CheatConfig) throw std::invalid_argument(fmt::format("the cheat \"{}\" has no CheatConfig", info.Key));
    // A second equal code would replace the first in `_cheats`.
    if (!codes.insert(Written(info.Key)).second)
      throw std::invalid_argument(fmt::format("two cheats have the code \"{}\"", info.Key));
  }
}

void CheatsManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<CheatsConfig>();
  if (!_config) return;
  for (const CheatInfo& info : _config->Cheats) {
    std::unique_ptr<CheatImpl>& cheat = _cheats[Written(info.Key)];
    cheat = info.CheatConfig->CreateImpl();
    // The cheat keeps the address of `info`, so `Cheats` must not be resized or replaced while
    // cheats exist.
    cheat->Initialize(info);
  }
}

CheatImpl* CheatsManager::TryActivateCheat(const std::string& key) {
  const auto found = _cheats.find(Written(key));
  if (found == _cheats.end()) return nullptr;
  CheatImpl& cheat = *found->second;
  // `_config` is set whenever a cheat was found, as `Initialize` fills the map only after that
  // check.
  _config->ActivateImpact.Impact();
  cheat.ActivateCheat();
  // Sends the configured `AnalyticsKey`, not the written code.
  if (_config->HasAnalytics)
    AnalyticsManager::Instance().SendEvent(kActivateEventName, {{kCheatName, cheat.Data().AnalyticsKey}},
                                           AnalyticsType::CustomEvents);
  return &cheat;
}

void CheatsManager::ShowPopup() {
  if (_config) ScreensManager::Instance().ShowPopup(_config->CheatPopup);
}

}  // namespace game
