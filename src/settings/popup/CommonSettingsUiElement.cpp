/*
 * Runs the life of one settings row and of its extensions. Initialize prepares them once, then
 * Show and Hide take turns, and the controller is known only between those two.
 */
#include "settings/popup/CommonSettingsUiElement.h"

#include "settings/popup/CommonSettingsUiController.h"

namespace game {

REGISTER(CommonSettingsExtBase)
REGISTER(DummySettingsExt)
REGISTER(CommonSettingsElementConfig)
REGISTER(CommonSettingsContainer)
REGISTER(UiElementExt)
REGISTER(CommonSettingsUiElement)

void UiElementExt::Create(CommonSettingsUiElement& uiElement) { _uiElement = &uiElement; }

void CommonSettingsUiElement::Initialize(CommonSettingsElementConfig* config) {
  // Comes first because data extensions read Config() in their Create.
  _config = config;
  _showHideSequence.Create();
  for (const auto& ext : _exts) ext->Create(*this);
}

void CommonSettingsUiElement::Show(CommonSettingsUiController& controller) {
  _controller = &controller;
  _componentCaller.Show(controller.VisualRoot());
  for (const auto& ext : _exts) ext->Show();
}

void CommonSettingsUiElement::Hide() {
  _showHideSequence.Close();
  for (const auto& ext : _exts) ext->HideAndEndListening();
  _componentCaller.Hide();
  // Cleared last, so that extensions can still reach the controller while they hide.
  _controller = nullptr;
}

}  // namespace game
