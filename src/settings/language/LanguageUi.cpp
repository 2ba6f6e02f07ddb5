/*
 * Builds the list of languages, marks the current one and changes it on a click, and runs the
 * button that can open a popup. The container makes one element for each language in Create, then
 * connects them in Show and releases them in Hide. A click on an element only sets the language;
 * the marks follow through the LanguageChanged event, which every connected element hears.
 */
#include "settings/language/LanguageUi.h"

#include "core/utils/StringUtils.h"
#include "engine/text/Localization.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "screens/CanvasVisualUtils.h"
#include "screens/ScreensManager.h"
#include "ui/GuiUtils.h"
#include "ui/layout/CustomContentSizeFitter.h"
#include "ui/scroll/CustomScrollRect.h"
#include "ui/scroll/ScrollViewFocusFunctions.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(LanguageUiElement)
REGISTER(LanguageContainer)
REGISTER(LocUiControllerExt)
REGISTER(OpenPopupControllerExt)
REGISTER(LanguageUiController)
REGISTER(LanguagesPopup)

void LanguageUiElement::ApplyInfo(const LanguageInfo& info) {
  _imageTerm = info.ImageTerm;
  _nameTerm = info.NameTerm;
}

RectTransform& LanguageUiElement::Root() const { return OwnRect(*this); }

void LanguageUiElement::Create(const std::string& language) {
  _language = language;
  // Translated into the element's own language rather than the current one, so these need no
  // update when the language changes. The terms must be set by now.
  if (_languageImage) _languageImage->SetSprite(Assets::TryLoad<Sprite>(Localization::Translate(_imageTerm, language)));
  if (_languageText) _languageText->SetPlainText(Localization::Translate(_nameTerm, language), true);
}

void LanguageUiElement::Initialize(LanguageContainer& container) {
  _container = &container;
  _caller.Show(container.VisualRoot());
  _heard.Hear(_selectButton->onClick, this, &LanguageUiElement::Select);
  _heard.Hear(Localization::LanguageChanged(), this, &LanguageUiElement::Refresh);
  // The event tells only of later changes, so the first state is set here.
  Refresh();
}
void LanguageUiElement::Dispose() {
  _heard.End();
  _caller.Hide();
  _container = nullptr;
}

void LanguageUiElement::Refresh() {
  _isCurrent = Localization::CurrentLanguage() == _language;
  _currentSwitcher->SwitchActivity(_isCurrent);
}

void LanguageUiElement::Select() {
  // Sent before the language is changed. A code of "DE" gives "select_de".
  if (_container && _container->VisualRoot())
    CanvasVisualUtils::SendAction(
        *_container->VisualRoot(),
        "select_" + StringUtils::ToCase(Localization::CodeOf(_language), StringCaseType::Lower));
  Localization::SetCurrentLanguage(_language);
}

void LanguageContainer::Create() {
  for (const std::string& language : Localization::Languages()) {
    LanguageUiElement& element = Instantiate(*_elementTemplate, _elementsRoot);
    element.Create(language);
    _elements.emplace_back(&element);
  }
  // Comes after the loop, when all elements exist and have their texts.
  GuiUtils::ForceRefresh(_sizeFitters);
}
void LanguageContainer::Show() {
  for (const auto& element : _elements) {
    element->Initialize(*this);
    // IsCurrent is right only after Initialize, which refreshes it, so the order of these two
    // lines matters.
    if (_scroll && element->IsCurrent()) ScrollViewFocusFunctions::FocusOnItem(*_scroll, element->Root());
  }
}
void LanguageContainer::Hide() {
  // An element may be gone already when the container hides, so each one is checked.
  for (const auto& element : _elements)
    if (element) element->Dispose();
}

void OpenPopupControllerExt::ButtonClicked() { ScreensManager::Instance().ShowPopup(_popupType); }

void LanguageUiController::Show() {
  for (const auto& ext : _exts) ext->Initialize();
  _shown.Hear(_button->onClick, this, &LanguageUiController::Click);
}
void LanguageUiController::Hide() {
  for (const auto& ext : _exts) ext->Dispose();
}
void LanguageUiController::Click() {
  // Every extension gets the click, in the order of the list.
  for (const auto& ext : _exts) ext->ButtonClicked();
}

}  // namespace game
