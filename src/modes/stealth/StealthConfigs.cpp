#include "modes/stealth/StealthConfigs.h"

#include "core/utils/TextFormat.h"
#include "engine/text/Sprite.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "modes/rewards/RewardChestUiController.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/popup/BarStealthExt.h"

namespace game {

REGISTER(ItemInfo)
REGISTER(StealthConfig)
REGISTER(ManagerConfig)
REGISTER_AS(StealthModeManagerSaveData, "Stealth.StealthModeManagerSaveData")
REGISTER(StealthCompletedLevelsCondition)

void ManagerConfig::OnLoaded() {
  if (Configs.empty()) throw std::runtime_error("there is no stealth event");
  for (const auto& config : Configs)
    if (config->BarInfo.StageInfos.empty() || config->BarInfo.MaxWinCount() <= 0)
      throw std::runtime_error("a stealth event needs a chest on its bar");
}

IConditionController* StealthCompletedLevelsCondition::ConditionController() const {
  return &StealthModeManager::Instance();
}
bool StealthCompletedLevelsCondition::IsSuccessImpl() const {
  return StealthModeManager::Instance().WinLevelsCount.Value() >= _minValue;
}
std::string StealthCompletedLevelsCondition::FailTextValue(const ConditionFailInfo& info) const {
  if (info.ValueType == ConditionFailValueType::Default) return ToText(_minValue);
  // Who has to be beaten for that.
  const auto& levels = StealthModeManager::Instance().Entities();
  const size_t before = size_t(std::max(_minValue, 1)) - 1;
  return before < levels.size() ? levels[before]->NameText() : "";
}

}  // namespace game
