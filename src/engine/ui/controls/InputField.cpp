/*
 * Connects the keyboard, pointer and clipboard to an edited line and shows the result. Selecting
 * the field starts the edit, and deselecting or disabling it ends it. While it is selected,
 * OnUpdateSelected passes typed text and keys to Write, then refreshes the marks so that the caret
 * blinks. The line works directly on the field's own text, so caret and text must be kept in step
 * whenever the text is replaced from outside.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/platform/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

REGISTER(InputField)

namespace {
constexpr double kBlinkTime = 0.5;
}

void InputField::SetText(const std::string& text) {
  if (_text == text) return;
  _text = text;
  // The new text may be shorter, so the caret is brought back inside it; this also drops the
  // selection.
  _line.MoveTo(_line.Caret());
  ShowText();
  onValueChanged(std::string(_text));  // a listener may change it again
}

void InputField::OnUpdateSelected(SelectionEvent& event) {
  if (!_isEditing) return;
  // All keys are for writing, but up and down still lead to other controls.
  event.isUsed = !Input::IsKeyHeld(Key::Up) && !Input::IsKeyHeld(Key::Down);
  if (!Input::TypedText().empty() || !Input::KeyPresses().empty()) Write();
  ShowMarks();
}

void InputField::Write() {
  const Ref<InputField> self = this;
  // Compared at the end, so several keys in one update raise the event once, and keys that cancel
  // each other out raise none.
  const std::string before = _text;
  // Typed text goes in before the keys are handled, whatever order they came in.
  _line.Insert(Input::TypedText(), _characterLimit);
  bool isDone = false;
  for (const KeyPress& press : Input::KeyPresses()) {
    isDone = press.key == Key::Enter || press.key == Key::Escape;
    if (press.key == Key::Escape) Input::TakeKeyDown(Key::Escape);  // it leads back from the field, not from the window
    // Keys pressed after Enter or Escape are dropped.
    if (isDone) break;
    PressKey(press);
  }
  _blinkStart = Time::Unscaled();
  if (_text != before) {
    ShowText();
    onValueChanged(std::string(_text));
  }
  // A listener may have destroyed the field or ended the edit already; then the selection is no
  // longer this field's to clear.
  if (isDone && self && _isEditing) EventSystem::Current()->Select(nullptr);
}

void InputField::PressKey(const KeyPress& press) {
  if (press.control) return UseClipboard(press.key);
  switch (press.key) {
    case Key::Backspace:
      return _line.Erase(-1);
    case Key::Delete:
      return _line.Erase(1);
    case Key::Left:
      return _line.Step(-1, press.shift);
    case Key::Right:
      return _line.Step(1, press.shift);
    case Key::Home:
      return _line.MoveTo(0, press.shift);
    case Key::End:
      return _line.MoveTo(_line.Length(), press.shift);
    default:
      return;
  }
}

void InputField::UseClipboard(Key key) {
  if (key == Key::A) _line.SelectAll();
  if (key == Key::V) _line.Insert(Device::Clipboard(), _characterLimit);
  // Copy and cut without a selection leave the clipboard as it was.
  if ((key != Key::C && key != Key::X) || !_line.HasSelection()) return;
  Device::SetClipboard(_line.Selected());
  // With a selection the direction does not matter; just the selected part goes.
  if (key == Key::X) _line.Erase(-1);
}

void InputField::MoveCaretTo(const PointerEvent& event, bool selects) {
  const Canvas* canvas = Canvas::Of(Owner());
  if (!_isEditing || !_shown || !canvas) return;
  const glm::vec3 place = canvas->ScreenToWorld(event.position);
  _line.MoveTo(_shown->CharacterAt(_shown->Rectangle().PointToLocal(place)), selects);
  _blinkStart = Time::Unscaled();
}

void InputField::OnPointerDown(PointerEvent& event) {
  // The base class goes first, as the caret moves only once editing has begun.
  Selectable::OnPointerDown(event);
  MoveCaretTo(event, false);
}

// The anchor stays where the press put it, so dragging selects from there.
void InputField::OnDrag(PointerEvent& event) { MoveCaretTo(event, true); }

void InputField::OnSelect(SelectionEvent& event) {
  Selectable::OnSelect(event);
  if (!IsInteractable()) return;
  _isEditing = true;
  _line.MoveTo(_line.Length());
  _blinkStart = Time::Unscaled();
  ShowText();
}

void InputField::OnDeselect(SelectionEvent& event) {
  Selectable::OnDeselect(event);
  EndEdit();
}

void InputField::EndEdit() {
  // The flag is cleared before anything else, so being deselected and then disabled raises
  // onEndEdit once.
  if (!std::exchange(_isEditing, false)) return;
  ShowText();
  onEndEdit();
}

void InputField::OnEnabled() {
  Selectable::OnEnabled();
  if (_shown) _shown->SetHasTags(false);  // what a player writes is no markup
  ShowText();
}

void InputField::OnDisabled() {
  Selectable::OnDisabled();
  EndEdit();
}

void InputField::OnFieldsSet() {
  Selectable::OnFieldsSet();
  ShowText();
}

void InputField::ShowText() {
  if (_shown) _shown->SetText(_text);
  if (_hint) _hint->SetActive(_text.empty() && !_isEditing);
  ShowMarks();
}

void InputField::ShowMarks() {
  // Lit for the first half of each second since the last input: after 1.2 seconds the remainder is
  // 0.2, so it shows; after 1.7 it is 0.7, so it does not. Restarting the clock at input keeps the
  // caret visible while writing.
  const bool isLit = std::fmod(Time::Unscaled() - _blinkStart, 2 * kBlinkTime) < kBlinkTime;
  if (_caretMark) _caretMark->Owner().SetActive(_isEditing && isLit);
  if (_selectionMark) _selectionMark->Owner().SetActive(_isEditing && _line.HasSelection());
  if (!_isEditing || !_shown) return;
  const auto place = [](RectTransform& mark, const Rect& rect) {
    mark.SetSize(rect.Size());
    // The local position is that of the pivot, so it is moved in from the lower left corner by the
    // pivot's share of the size.
    mark.SetLocalPosition({rect.Min() + mark.Pivot() * rect.Size(), 0});
  };
  if (_caretMark) {
    Rect caret = _shown->CaretBefore(_line.Caret());
    // The caret keeps the width its mark was given and is centred on the gap between two
    // characters.
    caret.width = _caretMark->Size().x;
    caret.x -= caret.width / 2;
    place(*_caretMark, caret);
  }
  if (_selectionMark && _line.HasSelection()) {
    const Rect begin = _shown->CaretBefore(_line.SelectionBegin()), end = _shown->CaretBefore(_line.SelectionEnd());
    // Minimum and absolute value keep the width positive whichever end lies further left. Height
    // and y come from the beginning alone, as for a single line.
    place(*_selectionMark, {std::min(begin.x, end.x), begin.y, std::abs(end.x - begin.x), begin.height});
  }
}

}  // namespace engine
