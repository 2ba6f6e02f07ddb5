#pragma once
#include "engine/text/Markup.h"

namespace engine {

class Font;
class FontFile;

/// Letters in their places: shaped for their script, in the order of reading, broken into lines. Shaping depends on the
/// text only, so that lines may be broken anew for every width. Lengths are in parts of the font's size.
class TextLayout {
 public:
  struct Options {
    bool hasTags = true;
    /// Letters as they stand, one after another, without joining or reordering: for texts prepared by others.
    bool isAsGiven = false;
    /// Where a paragraph begins when its letters do not say; none for the left.
    bool isRightToLeft = false;
    float letterSpacing = 0;
    float wordSpacing = 0;
    float lineSpacing = 1;
    float paragraphSpacing = 0;
    bool operator==(const Options&) const = default;
  };

  struct Letter {
    FontFile* file;  // none for a sprite
    uint32_t glyph;
    uint32_t character;  // its place in the text
    uint16_t style;
    float size;          // times that of the text
    glm::vec2 position;  // the pen on the base line, from the upper left corner of its line's box, Y up
    float width;
    bool isRightToLeft;
  };
  struct Line {
    size_t begin, end;  // of its letters
    uint32_t firstCharacter;
    float width;
    float baseline;  // from the top, below 0
    bool isRightToLeft;
  };

  void SetText(std::string_view text, Font& font, const Options& options);
  /// Breaks where words end; a word that is too long wherever it must.
  void BreakLines(float width = std::numeric_limits<float>::infinity());

  const std::vector<Letter>& Letters() const { return _letters; }
  const std::vector<Line>& Lines() const { return _lines; }
  const std::vector<LetterStyle>& Styles() const { return _markup.styles; }
  const std::u32string& Characters() const { return _markup.text; }
  /// A place between letters, where one may write.
  struct Caret {
    size_t line;
    float x;  // from the line's left end
  };
  Caret CaretBefore(uint32_t character) const;
  /// The character before which the nearest caret stands.
  uint32_t CharacterAt(const Caret& caret) const;

  /// Of the widest line.
  float Width() const { return _width; }
  float Height() const { return _height; }

 private:
  struct Shaped {
    uint32_t glyph, character;
    float advance;
    glm::vec2 offset;
  };
  /// Letters of one font, direction, script and style.
  struct Run {
    uint32_t begin, end;  // characters
    FontFile* file;
    uint16_t style;
    int8_t level;                // odd ones run from right to left
    std::vector<Shaped> glyphs;  // from left to right
  };

  void ShapeParagraph(uint32_t begin, uint32_t end, Font& font);
  void Shape(Run& run) const;
  void AddLine(uint32_t begin, uint32_t end);
  float SizeOf(const Run& run) const { return _markup.styles[run.style].size; }

  Markup _markup;
  Options _options;
  Ref<Font> _font;
  std::vector<Run> _runs;
  std::vector<float> _advances;         // for each character
  std::vector<uint8_t> _mayBreakAfter;  // for each character

  std::vector<Letter> _letters;
  std::vector<Line> _lines;
  float _width = 0, _height = 0;
  float _brokenFor = 0;  // the largest width for which the lines would be the same
};

}  // namespace engine
