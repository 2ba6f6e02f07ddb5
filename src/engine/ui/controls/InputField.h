#pragma once
#include "engine/objects/Event.h"
#include "engine/ui/controls/EditedLine.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class RectTransform;
enum class Key : uint8_t;
struct KeyPress;
class Text;

/// Lets the player write a line. He writes from a touch, or from when the keys come to it, until he turns to something
/// else or presses Enter.
class InputField : public Selectable, public IDragHandler, public IUpdateSelectedHandler {
  FIELDS(InputField, Selectable, _shown, _hint, _caretMark, _selectionMark, _text, _characterLimit)
 public:
  const std::string& GetText() const { return _text; }
  /// Raises the event when it changes, whoever changes it.
  void SetText(const std::string& text);
  Event<const std::string&> onValueChanged;
  Event<> onEndEdit;
  bool IsEditing() const { return _isEditing; }

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnSelect(SelectionEvent& event) override;
  void OnDeselect(SelectionEvent& event) override;
  void OnUpdateSelected(SelectionEvent& event) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFieldsSet() override;

 private:
  void Write();
  void PressKey(const KeyPress& press);
  void UseClipboard(Key key);
  void MoveCaretTo(const PointerEvent& event, bool selects);
  void EndEdit();
  void ShowText();
  void ShowMarks();

  Ref<Text> _shown;
  Ref<SceneObject> _hint;  // there while nothing is written
  Ref<RectTransform> _caretMark;
  Ref<RectTransform> _selectionMark;
  std::string _text;
  int _characterLimit = 0;  // for the player; 0: none

  EditedLine _line{_text};
  double _blinkStart = 0;
  bool _isEditing = false;
};

}  // namespace engine
