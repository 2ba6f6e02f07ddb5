#include "profile/StatisticsManager.h"

#include "analytics/AnalyticsManager.h"
#include "core/config/GameContainer.h"
#include "core/save/CorvanelSave.h"
#include "engine/text/Localization.h"

namespace game {

void StatisticsManager::Initialize() {
  _saveData = CorvanelSave::Instance().GetData<CommonStatisticsManagerData>();
  if (!_saveData) return;
  _saveData->PlayerName.OnValueChangedEvent +=
      Callback<const std::string&>(this, &StatisticsManager::PlayerNameOnOnValueChangedEvent);
  PlayerNameOnOnValueChangedEvent(_saveData->PlayerName.Value());
  _defaultName = DefaultName();
  Localization::LanguageChanged().Add(this, &StatisticsManager::LanguageChanged);
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

void StatisticsManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(PlayerNameParam, _saveData->PlayerName.Value());
}

std::string StatisticsManager::DefaultName() const {
  const TextsSettings* texts = GameContainer::Instance().TextsSettings();
  return texts ? texts->PlayerDefaultNameTranslate() : "";
}

void StatisticsManager::PlayerNameOnOnValueChangedEvent(const std::string& value) {
  if (const std::string name = value.empty() ? DefaultName() : ""; !name.empty()) _saveData->PlayerName.SetValue(name);
}

// Whoever has no name of his own is "You" in every language.
void StatisticsManager::LanguageChanged() {
  const std::string before = std::exchange(_defaultName, DefaultName());
  if (_saveData->PlayerName.Value() == before) _saveData->PlayerName.SetValue(_defaultName);
}

}  // namespace game
