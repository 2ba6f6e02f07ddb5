/*
 * Edits UTF-8 text by character, while the string itself is cut by byte. Caret and anchor are
 * character numbers; ByteOf turns them into byte positions just before the text is read or
 * changed. Each edit ends in MoveTo, which keeps both within the text.
 */
#include "engine/ui/controls/EditedLine.h"

namespace engine {
namespace {

// Bytes of the form 10xxxxxx continue a character; all others begin one.
bool BeginsCharacter(char byte) { return (byte & 0xc0) != 0x80; }

int CountCharacters(std::string_view text) { return int(std::count_if(text.begin(), text.end(), BeginsCharacter)); }

/// Where a character of a UTF-8 text begins; its end for later ones.
size_t ByteOf(std::string_view text, int character) {
  size_t at = 0;
  // In "aéb" character 2 begins at byte 3, because é takes two.
  for (; at < text.size(); ++at)
    if (BeginsCharacter(text[at]) && character-- == 0) break;
  return at;
}

}  // namespace

int EditedLine::Length() const { return CountCharacters(_text); }

std::string EditedLine::Selected() const {
  const size_t begin = ByteOf(_text, SelectionBegin());
  return _text.substr(begin, ByteOf(_text, SelectionEnd()) - begin);
}

void EditedLine::MoveTo(int character, bool selects) {
  const int length = Length();
  _caret = std::clamp(character, 0, length);
  _anchor = selects ? std::min(_anchor, length) : _caret;
}

void EditedLine::Step(int direction, bool selects) {
  // Without shift, an arrow key only collapses the selection and goes no further.
  if (selects || !HasSelection()) return MoveTo(_caret + direction, selects);
  MoveTo(direction < 0 ? SelectionBegin() : SelectionEnd());
}

void EditedLine::SelectAll() {
  _anchor = 0;
  _caret = Length();
}

void EditedLine::Insert(std::string_view typed, int limit) {
  // Selected characters make room, as they are replaced: limit 10, length 8 and 3 selected leave
  // 5.
  int room = limit > 0 ? limit - Length() + SelectionEnd() - SelectionBegin() : std::numeric_limits<int>::max();
  std::string text;
  for (size_t at = 0; at < typed.size();) {
    const size_t next = at + ByteOf(typed.substr(at), 1);
    const bool isPrinted = static_cast<unsigned char>(typed[at]) >= ' ' && typed[at] != '\x7f';
    if (isPrinted && room-- > 0) text += typed.substr(at, next - at);
    at = next;
  }
  if (text.empty()) return;
  const int begin = SelectionBegin();
  const size_t from = ByteOf(_text, begin);
  _text.replace(from, ByteOf(_text, SelectionEnd()) - from, text);
  MoveTo(begin + CountCharacters(text));
}

void EditedLine::Erase(int direction) {
  // At either end of the text this selects nothing, and the erase below removes nothing.
  if (!HasSelection()) MoveTo(_caret + direction, true);
  const int begin = SelectionBegin();
  const size_t from = ByteOf(_text, begin);
  _text.erase(from, ByteOf(_text, SelectionEnd()) - from);
  MoveTo(begin);
}

}  // namespace engine
