#pragma once
#include "ui/IScreenComponent.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace engine {
class Button;
}

namespace game {

class TextUniversal;

/// The player's id, for the words with the support, and a button that copies it.
class PlayerIdAuthComponent : public Component, public IScreenComponent {
  FIELDS(PlayerIdAuthComponent, Component, _text, _textFormat, _emptyTextFormat, _copyButton, _copyAnimation)
 public:
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  void AuthCreated();
  void ShowId(const std::string& id);
  void OnCopyButtonClicked();
  void HideCopy() { _copyAnimation.Hide(); }

  Ref<TextUniversal> _text;
  std::string _textFormat;
  std::string _emptyTextFormat;  // for nobody
  Ref<Button> _copyButton;
  DynamicShowHideUiElementsSequence _copyAnimation;
  std::string _id;
};

}  // namespace game
