/*
 * Ties an input field to the player's name in the save data while the component is shown. Show
 * fills the field from the save, and each change heard from the field goes straight back into it.
 */
#include "settings/panel/PlayerNameSaver.h"

#include "core/config/GameContainer.h"
#include "profile/StatisticsManager.h"
#include "ui/texts/InputFieldUniversal.h"

namespace game {

REGISTER(PlayerNameSaver)

void PlayerNameSaver::Show() {
  _inputField->ValueChangedAddListener({this, &PlayerNameSaver::InputFieldValueChanged});
  std::string name = StatisticsManager::Instance().SaveData()->PlayerName.Value();
  const TextsSettings* texts = GameContainer::Instance().TextsSettings();
  // The translated default name counts as no name here, unless _hasDefaultName asks to show it.
  if (!_hasDefaultName && texts && name == texts->PlayerDefaultNameTranslate()) name.clear();
  _inputField->SetText(name);
}

void PlayerNameSaver::Hide() {
  _inputField->ValueChangedRemoveListener({this, &PlayerNameSaver::InputFieldValueChanged});
}

void PlayerNameSaver::InputFieldValueChanged(const std::string&) {
  StatisticsManager::Instance().SaveData()->PlayerName.SetValue(_inputField->Text());
}

}  // namespace game
