#pragma once
#include "ui/IScreenComponent.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace engine {
class Button;
}

namespace game {

class SwitchableUiElementBase;
class TextUniversal;

/// The id of the player's profile at the backend, for the words with the support, and a button that copies it. Off for
/// a player without one.
class VelorIdUiComponent : public Component, public IScreenComponent {
  FIELDS(VelorIdUiComponent, Component, _idText, _idFormat, _switcher, _copyButton, _copyAnimation)
 public:
  void Show() override;
  void Hide() override { _copyAnimation.Close(); }

 protected:
  void Create() override { _copyAnimation.Create(); }

 private:
  void OnCopyButtonClicked();
  void HideCopy() { _copyAnimation.Hide(); }

  Ref<TextUniversal> _idText;
  std::string _idFormat = "{0}";
  Ref<SwitchableUiElementBase> _switcher;
  Ref<Button> _copyButton;
  DynamicShowHideUiElementsSequence _copyAnimation;
  std::string _id;
};

}  // namespace game
