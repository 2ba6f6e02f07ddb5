#pragma once

namespace engine {

/// Caret and selection in a text that a player writes. Characters are counted as the text's letters are, whatever bytes
/// they take.
class EditedLine {
 public:
  /// Works on a text that somebody else keeps.
  explicit EditedLine(std::string& text) : _text(text) {}

  int Length() const;
  int Caret() const { return _caret; }
  int SelectionBegin() const { return std::min(_caret, _anchor); }
  int SelectionEnd() const { return std::max(_caret, _anchor); }
  bool HasSelection() const { return _caret != _anchor; }
  std::string Selected() const;

  /// Before this character, or as near as the text allows. What lies between becomes selected, or nothing is any
  /// longer.
  void MoveTo(int character, bool selects = false);
  /// One on; out of a selection to the end of it on that side.
  void Step(int direction, bool selects = false);
  void SelectAll();

  /// Takes the place of what is selected. Leaves out what cannot be seen, and what a limit has no room for; 0: no
  /// limit.
  void Insert(std::string_view typed, int limit = 0);
  /// What is selected, or else the character on that side of the caret.
  void Erase(int direction);

 private:
  std::string& _text;
  int _caret = 0;
  int _anchor = 0;  // where the selection began
};

}  // namespace engine
