/*
 * Gathers the rows already in the tree, adds one for each complete entry of the container, and
 * passes show, hide and animation calls on to all of them. Create settles the list and its order,
 * from which the start delays follow. It also gives this controller to the settings button, which
 * uses it to fold and unfold the rows.
 */
#include "settings/popup/CommonSettingsUiController.h"

#include "engine/ui/RectTransform.h"
#include "settings/popup/CommonSettingsUiButton.h"
#include "ui/GuiUtils.h"

namespace game {

REGISTER(CommonSettingsUiController)

void CommonSettingsUiController::Create() {
  // Must come before AddRows: a new row placed inside this tree would otherwise be found here too
  // and stand in the list twice.
  for (CommonSettingsUiElement* row : Owner().GetAllInTree<CommonSettingsUiElement>()) _uiElements.emplace_back(row);
  AddRows();
  // The delay grows with the index: at 0.1 s the first three rows start at 0, 0.1 and 0.2 s. A row
  // without a show animation still uses up its step.
  for (size_t i = 0; i < _uiElements.size(); ++i)
    if (DynamicUiElementsSequence* animation = _uiElements[i]->ShowHideSequence().ShowAnimation())
      animation->SetStartShowDelay(_delayBetweenElementsShow * float(i));
  if (_settingsButton) _settingsButton->SetController(this);
}

void CommonSettingsUiController::AddRows() {
  if (!_container) return;
  for (const CommonSettingsContainerInfo& info : _container->Info.Value().Infos) {
    const UiInfo place = _infos.GetValue(info.UiTag);
    // An incomplete entry is logged and left out, and the others still get their rows.
    if (!info.Element || !place.Root) {
      log::Error("{} has no template or no place for its row {}", _container->Path(), ToText(info.UiTag));
      continue;
    }
    CommonSettingsUiElement& row = Instantiate(*info.Element, &place.Root->Owner());
    row.Initialize(info.Config);
    _uiElements.emplace_back(&row);
  }
}

void CommonSettingsUiController::Show() {
  for (const auto& row : _uiElements) row->Show(*this);
  GuiUtils::ForceRefresh(_sizeFitters);
}
void CommonSettingsUiController::Hide() {
  for (const auto& row : _uiElements) row->Hide();
}
void CommonSettingsUiController::AnimateShow() {
  for (const auto& row : _uiElements) row->AnimateShow();
}
void CommonSettingsUiController::AnimateHide() {
  for (const auto& row : _uiElements) row->AnimateHide();
}
void CommonSettingsUiController::ForceHide() {
  for (const auto& row : _uiElements) row->ShowHideSequence().ForceHide();
}

}  // namespace game
