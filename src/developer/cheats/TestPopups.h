/*
 * Declares a popup that takes a cheat code and one that lists products, with the view used for
 * each product. The views are borrowed from a pool, so their `Initialize` and `Dispose` come in
 * pairs.
 */
#pragma once
#include "screens/PopupBase.h"

namespace game {

class CustomContentSizeFitter;
class InAppMultiButtonStateComponent;
class InputFieldUniversal;
class LocalInAppProduct;

/// Takes a code.
class CheatInputPopup : public PopupBase {
  FIELDS(CheatInputPopup, PopupBase, _inputField, _applyButton)
 protected:
  void ShowImpl() override;

 private:
  void Apply();
  Ref<InputFieldUniversal> _inputField;
  Ref<Button> _applyButton;
};

/// One product, with its button.
class TestPopupElementView : public Component {
  FIELDS(TestPopupElementView, Component, _inApp, _caller)
 public:
  // None before `Initialize` and after `Dispose`.
  LocalInAppProduct* Product() const { return _product; }
  void Initialize(PopupBase& popup, LocalInAppProduct& product);
  void Dispose();

 private:
  Ref<InAppMultiButtonStateComponent> _inApp;
  ScreenComponentCaller _caller;
  Ref<LocalInAppProduct> _product;
};

/// Sells everything that there is.
class TestPopup : public PopupBase {
  FIELDS(TestPopup, PopupBase, _elementTemplate, _elementsRoot, _fitter)
 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  // Runs through the in-app manager's initialize subscription, not directly from `ShowImpl`.
  void CreateElements();

  Ref<TestPopupElementView> _elementTemplate;
  Ref<SceneObject> _elementsRoot;
  Ref<CustomContentSizeFitter> _fitter;
  // Borrowed from the pool; `HideImpl` gives them back.
  std::vector<Ref<TestPopupElementView>> _createdElements;
};

}  // namespace game
