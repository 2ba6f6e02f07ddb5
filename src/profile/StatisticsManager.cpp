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
  if (_saveData->PlayerName.Value().empty()) PlayerNameOnOnValueChangedEvent("");
  TranslateDefaultName();  // the language may be another one than at the last start
  Localization::LanguageChanged().Add(this, &StatisticsManager::TranslateDefaultName);
  AnalyticsManager::Instance().RegisterGlobalExt(*this);
}

void StatisticsManager::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(PlayerNameParam, _saveData->PlayerName.Value());
}

void StatisticsManager::PlayerNameOnOnValueChangedEvent(const std::string& value) {
  const TextsSettings* texts = GameContainer::Instance().TextsSettings();
  const std::string name = texts ? texts->PlayerDefaultNameTranslate() : "";
  _saveData->HasOwnName = !value.empty() && value != name;
  if (value.empty() && !name.empty()) _saveData->PlayerName.SetValue(name);
}

// Whoever has no name of his own is "You" in every language.
void StatisticsManager::TranslateDefaultName() {
  const TextsSettings* texts = GameContainer::Instance().TextsSettings();
  const auto isDefault = [&](const std::string& language) {
    return Localization::Translate(texts->PlayerDefaultName, language) == _saveData->PlayerName.Value();
  };
  if (texts && !_saveData->HasOwnName && std::ranges::any_of(Localization::Languages(), isDefault))
    _saveData->PlayerName.SetValue(texts->PlayerDefaultNameTranslate());
}

}  // namespace game
