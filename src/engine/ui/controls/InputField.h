#pragma once
#include "engine/ui/controls/Selectable.h"

namespace engine {

class RectTransform;
struct KeyPress;
class Text;

/// Lets the player write a line. He writes from a touch, or from when the keys come to it, until he turns to something
/// else or presses Enter.
class InputField : public Selectable, public IUpdateSelectedHandler {
  FIELDS(InputField, Selectable, _shown, _hint, _caretMark, _text, _characterLimit)
 public:
  const std::string& GetText() const { return _text; }
  /// Raises the event when it changes, whoever changes it.
  void SetText(const std::string& text);
  Event<const std::string&> onValueChanged;
  Event<> onEndEdit;
  bool IsEditing() const { return _isEditing; }

  void OnPointerDown(PointerEvent& event) override;
  void OnSelect(SelectionEvent& event) override;
  void OnDeselect(SelectionEvent& event) override;
  void OnUpdateSelected(SelectionEvent& event) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFieldsSet() override;

 private:
  void Type(std::string_view typed);
  void PressKey(const KeyPress& press);
  /// Characters are counted as the text's letters are, whatever bytes they take.
  int Length() const;
  void Erase(int character);
  void MoveCaret(int character);
  void EndEdit();
  void ShowText();
  void ShowCaret();

  Ref<Text> _shown;
  Ref<SceneObject> _hint;  // there while nothing is written
  Ref<RectTransform> _caretMark;
  std::string _text;
  int _characterLimit = 0;  // for the player; 0: none

  int _caret = 0;  // the character before which it stands
  double _caretMoved = 0;
  bool _isEditing = false;
};

}  // namespace engine
