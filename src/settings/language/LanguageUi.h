/*
 * Declares the language list with its elements, and a button whose effect is put together from
 * extensions. An element belongs to its container only between Initialize and Dispose, but keeps
 * its language from Create on. The button's component passes its own show, hide and click to each
 * extension in turn.
 */
#pragma once
#include "core/config/ClassReference.h"
#include "screens/PopupBase.h"

namespace engine {
class Button;
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class CustomContentSizeFitter;
class CustomScrollRect;
class LanguageContainer;
class SwitchableUiElementBase;
class TextUniversal;

/// The terms of a language's name and flag.
struct LanguageInfo {
  VALUE(LanguageInfo, ImageTerm, NameTerm)
  std::string ImageTerm, NameTerm;
};

/// One language, in its own words.
class LanguageUiElement : public Component {
  FIELDS(LanguageUiElement, Component, _imageTerm, _nameTerm, _currentSwitcher, _caller, _selectButton, _languageText,
         _languageImage)
 public:
  const std::string& Language() const { return _language; }
  RectTransform& Root() const;
  // As of the last Refresh, so it says nothing useful before Initialize.
  bool IsCurrent() const { return _isCurrent; }

  // Only stores the terms; they show once Create runs, so call this before it.
  void ApplyInfo(const LanguageInfo& info);
  void Create(const std::string& language);
  void Initialize(LanguageContainer& container);
  void Dispose();

 private:
  void Refresh();
  void Select();

  // Keys for translation, not texts to show: the image term is translated into the name of a
  // sprite to load.
  std::string _imageTerm;
  std::string _nameTerm;
  Ref<SwitchableUiElementBase> _currentSwitcher;
  ScreenComponentCaller _caller;
  Ref<Button> _selectButton;
  Ref<TextUniversal> _languageText;
  Ref<Image> _languageImage;

  // Compared with the current language to set the mark, and set as the current one on a click.
  std::string _language;
  bool _isCurrent = false;
  Listeners _heard;
  // Null outside Initialize and Dispose; Select then sends no action but still sets the language.
  Ref<LanguageContainer> _container;
};

/// All languages that the game speaks.
class LanguageContainer : public Component, public IScreenComponent {
  FIELDS(LanguageContainer, Component, _elementsRoot, _elementTemplate, _sizeFitters, _scroll)
 public:
  LanguageUiElement* ElementTemplate() const { return _elementTemplate; }
  // Has an effect only before Create, which copies the template once for each language.
  void SetElementTemplate(LanguageUiElement* element) { _elementTemplate = element; }
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  Ref<SceneObject> _elementsRoot;
  Ref<LanguageUiElement> _elementTemplate;
  std::vector<Ref<CustomContentSizeFitter>> _sizeFitters;
  // May be missing; the list then doesn't move to the current language.
  Ref<CustomScrollRect> _scroll;
  // Filled once in Create and used again at each Show.
  std::vector<Ref<LanguageUiElement>> _elements;
};

/// What a language button does.
class LocUiControllerExt : public Object {
  FIELDS(LocUiControllerExt, Object)
 public:
  // These do nothing by default, so a derived class overrides only what it needs.
  virtual void Initialize() {}
  virtual void Dispose() {}
  virtual void ButtonClicked() {}
};
class OpenPopupControllerExt : public LocUiControllerExt {
  FIELDS(OpenPopupControllerExt, LocUiControllerExt, _popupType)
 public:
  void ButtonClicked() override;

 private:
  // Names the popup that a click opens.
  ClassReference _popupType;
};

class LanguageUiController : public Component, public IScreenComponent {
  FIELDS(LanguageUiController, Component, _exts, _button)
 public:
  void Show() override;
  void Hide() override;

 private:
  void Click();
  // Owned by this component; Show, Hide and Click go through them in this order.
  std::vector<std::unique_ptr<LocUiControllerExt>> _exts;
  Ref<Button> _button;
};

/// What it shows comes from its template.
class LanguagesPopup : public PopupBase {
  FIELDS(LanguagesPopup, PopupBase)
};

}  // namespace game
