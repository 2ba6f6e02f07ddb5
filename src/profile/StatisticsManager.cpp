#include "profile/StatisticsManager.h"

#include "analytics/AnalyticsManager.h"
#include "core/config/GameContainer.h"
#include "core/save/CorvanelSave.h"

namespace game {

void StatisticsManager::Initialize() {
  _saveData = CorvanelSave::Instance().GetData<CommonStatisticsManagerData>();
  if (!_saveData) return;
  _saveData->PlayerName.OnValueChangedEvent +=
      Callback<const std::string&>(this, &StatisticsManager::PlayerNameOnOnValueChangedEvent);
  PlayerNameOnOnValueChangedEvent(_saveData->PlayerName.Value());
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

void StatisticsManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(PlayerNameParam, _saveData->PlayerName.Value());
}

void StatisticsManager::PlayerNameOnOnValueChangedEvent(const std::string& value) {
  const TextsSettings* texts = value.empty() ? GameContainer::Instance().TextsSettings() : nullptr;
  const std::string name = texts ? texts->PlayerDefaultNameTranslate() : "";
  if (!name.empty()) _saveData->PlayerName.SetValue(name);
}

}  // namespace game
