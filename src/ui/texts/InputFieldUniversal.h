#pragma once
#include "core/Engine.h"

namespace engine {
class InputField;
}

namespace game {

/// What the player writes in the field on its own object, unless another one is named.
class InputFieldUniversal : public Component {
  FIELDS(InputFieldUniversal, Component, _isTrim, _inputField)
 public:
  /// Without the blanks around it, when it trims.
  std::string Text() const;
  void SetText(const std::string& text);
  void ValueChangedAddListener(const Callback<const std::string&>& listener);
  void ValueChangedRemoveListener(const Callback<const std::string&>& listener);

  void OnCreated() override { TryInitialize(); }

 private:
  void TryInitialize();
  void OnFieldChanged(const std::string&);
  void TryTrim();

  bool _isTrim = false;
  Ref<InputField> _inputField;
  bool _isInitialized = false;
  Event<const std::string&> _onValueChanged;
};

}  // namespace game
