#include "engine/ui/controls/InputField.h"

#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Text.h"

namespace engine {

REGISTER(InputField)

namespace {

constexpr double kBlinkTime = 0.5;

bool BeginsCharacter(char byte) { return (byte & 0xc0) != 0x80; }

/// Where a character of a UTF-8 text begins; its end for later ones.
size_t ByteOf(std::string_view text, int character) {
  size_t at = 0;
  for (; at < text.size(); ++at)
    if (BeginsCharacter(text[at]) && character-- == 0) break;
  return at;
}

}  // namespace

int InputField::Length() const { return int(std::count_if(_text.begin(), _text.end(), BeginsCharacter)); }

void InputField::SetText(const std::string& text) {
  if (_text == text) return;
  _text = text;
  MoveCaret(_caret);
  ShowText();
  onValueChanged(std::string(_text));  // a listener may change it again
}

void InputField::Type(std::string_view typed) {
  std::string text;
  int room = _characterLimit > 0 ? _characterLimit - Length() : std::numeric_limits<int>::max();
  for (size_t at = 0; at < typed.size();) {
    const size_t next = at + ByteOf(typed.substr(at), 1);
    const bool isPrinted = static_cast<unsigned char>(typed[at]) >= ' ' && typed[at] != '\x7f';
    if (isPrinted && room-- > 0) text += typed.substr(at, next - at);
    at = next;
  }
  if (text.empty()) return;
  std::string whole = _text;
  whole.insert(ByteOf(_text, _caret), text);
  _caret += int(std::count_if(text.begin(), text.end(), BeginsCharacter));
  SetText(whole);
}

void InputField::Erase(int character) {
  if (character < 0 || character >= Length()) return;
  const size_t from = ByteOf(_text, character), to = ByteOf(_text, character + 1);
  MoveCaret(character);
  SetText(_text.substr(0, from) + _text.substr(to));
}

void InputField::MoveCaret(int character) {
  _caret = std::clamp(character, 0, Length());
  _caretMoved = Time::Unscaled();
}

void InputField::PressKey(const KeyPress& press) {
  switch (press.key) {
    case Key::Backspace:
      return Erase(_caret - 1);
    case Key::Delete:
      return Erase(_caret);
    case Key::Left:
      return MoveCaret(_caret - 1);
    case Key::Right:
      return MoveCaret(_caret + 1);
    case Key::Home:
      return MoveCaret(0);
    case Key::End:
      return MoveCaret(Length());
    case Key::Enter:
      return EventSystem::Current()->Select(nullptr);
    default:
      return;
  }
}

void InputField::OnUpdateSelected(SelectionEvent& event) {
  if (!_isEditing) return;
  const Ref<InputField> self = this;
  // All keys are for writing, but up and down still lead to other controls.
  event.isUsed = !Input::IsKeyHeld(Key::Up) && !Input::IsKeyHeld(Key::Down);
  Type(Input::TypedText());
  for (const KeyPress& press : Input::KeyPresses())
    if (self && _isEditing) PressKey(press);
  if (self) ShowCaret();
}

void InputField::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  const Canvas* canvas = Canvas::Of(Owner());
  if (!_isEditing || !_shown || !canvas) return;
  MoveCaret(_shown->CharacterAt(_shown->Rectangle().PointToLocal(canvas->ScreenToWorld(event.position))));
}

void InputField::OnSelect(SelectionEvent& event) {
  Selectable::OnSelect(event);
  if (!IsInteractable()) return;
  _isEditing = true;
  MoveCaret(Length());
  ShowText();
}

void InputField::OnDeselect(SelectionEvent& event) {
  Selectable::OnDeselect(event);
  EndEdit();
}

void InputField::EndEdit() {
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
  ShowCaret();
}

void InputField::ShowCaret() {
  if (!_caretMark) return;
  const bool isLit = std::fmod(Time::Unscaled() - _caretMoved, 2 * kBlinkTime) < kBlinkTime;
  _caretMark->Owner().SetActive(_isEditing && isLit);
  if (!_isEditing || !_shown) return;
  const Rect place = _shown->CaretBefore(_caret);
  _caretMark->SetSize(1, place.height);
  _caretMark->SetLocalPosition({place.x, place.y + _caretMark->Pivot().y * place.height, 0});
}

}  // namespace engine
