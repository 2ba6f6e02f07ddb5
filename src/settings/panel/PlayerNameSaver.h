#pragma once
#include "ui/IScreenComponent.h"

namespace game {

class InputFieldUniversal;

/// Lets the player write the name by which the game knows them.
class PlayerNameSaver : public Component, public IScreenComponent {
  FIELDS(PlayerNameSaver, Component, _inputField, _hasDefaultName)
 public:
  void Show() override;
  void Hide() override;

 private:
  void InputFieldValueChanged(const std::string& text);

  Ref<InputFieldUniversal> _inputField;
  bool _hasDefaultName = false;  // shows the name that everybody has at first; else the field is empty then
};

}  // namespace game
