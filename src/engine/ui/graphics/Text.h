#pragma once
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

class Font;

enum class TextAlignment : uint8_t { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM(TextAlignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
/// For languages that are read the other way round.
TextAlignment Mirrored(TextAlignment alignment);

/// A line around letters, as wide as this part of their size, at most 0.15.
struct TextOutline {
  VALUE(TextOutline, width, color)
  float width = 0;
  Color color{0.16f, 0.09f, 0.31f};
  bool operator==(const TextOutline&) const = default;
};

/// A soft dark twin behind letters; lengths are parts of their size.
struct TextShadow {
  VALUE(TextShadow, color, offset, soft)
  Color color{0, 0, 0, 0};
  glm::vec2 offset{0, -0.08f};
  float soft = 0.04f;
  bool operator==(const TextShadow&) const = default;
};

/// Words on a canvas, with the tags of `Markup`. They are wrapped to the rectangle's width, and made smaller where
/// `minSize` allows it to fit them in.
class Text : public Graphic, public ILayoutElement {
  FIELDS(Text, Graphic, _text, _font, _size, _minSize, _alignment, _wraps, _hasTags, _isAsGiven, _isRightToLeft,
         _lineSpacing, _letterSpacing, _outline, _shadow, _bottomColor, _isStruck, _overridesColorTags, _tintsSprites)
 public:
  const std::string& GetText() const { return _text; }
  void SetText(const std::string& text) { SetShaped(_text, text); }
  engine::Font* Font() const { return _font; }
  void SetFont(engine::Font* font);
  float Size() const { return _size; }
  void SetSize(float size) { SetShaped(_size, size); }
  /// In which the text is shown: smaller than `Size` where it had to fit in.
  float ShownSize();
  TextAlignment Alignment() const { return _alignment; }
  void SetAlignment(TextAlignment alignment) { Set(_alignment, alignment); }
  bool IsRightToLeft() const { return _isRightToLeft; }
  void SetRightToLeft(bool isRightToLeft) { SetShaped(_isRightToLeft, isRightToLeft); }
  bool Wraps() const { return _wraps; }
  void SetWraps(bool wraps) { SetShaped(_wraps, wraps); }
  void SetAsGiven(bool isAsGiven) { SetShaped(_isAsGiven, isAsGiven); }

  const TextOutline& Outline() const { return _outline; }
  void SetOutline(const TextOutline& outline) { Set(_outline, outline); }
  void SetShadow(const TextShadow& shadow) { Set(_shadow, shadow); }
  /// Letters fade into it from the top's colour; fully transparent means the same colour everywhere.
  const Color& BottomColor() const { return _bottomColor; }
  void SetBottomColor(const Color& color) { Set(_bottomColor, color); }
  bool IsStruck() const { return _isStruck; }
  void SetStruck(bool isStruck) { Set(_isStruck, isStruck); }
  bool OverridesColorTags() const { return _overridesColorTags; }
  void SetOverridesColorTags(bool overrides) { Set(_overridesColorTags, overrides); }
  bool TintsSprites() const { return _tintsSprites; }
  void SetTintsSprites(bool tints) { Set(_tintsSprites, tints); }

  /// Without tags, in the order of reading.
  int CharacterCount() { return int(Shaped().Characters().size()); }
  /// Later ones keep their room, but are not seen; below 0: all are.
  void SetVisibleCharacters(int count) { Set(_visibleCharacters, count); }
  int VisibleCharacters() const { return _visibleCharacters; }

  float PreferredWidth() const override;
  float PreferredHeight() const override;
  std::optional<std::string> ShownText() const override;
  void Draw(std::vector<Quad>& quads) override;
  void OnFieldsSet() override;

 private:
  template <class T>
  void Set(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Redraw();
  }
  template <class T>
  void SetShaped(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Reshape();
  }
  void Reshape();
  TextLayout& Shaped() const;
  /// Breaks the lines for the rectangle; gives the size of the letters.
  float Arrange() const;
  glm::vec2 CornerOf(const TextLayout::Line& line, float size) const;
  void DrawLetters(std::vector<Quad>& quads, float size) const;
  void DrawSprite(std::vector<Quad>& quads, const TextLayout::Letter& letter, const glm::vec2& pen, float size) const;
  void DrawStrokes(std::vector<Quad>& quads, float size) const;
  Color ColorOf(const LetterStyle& style) const;

  std::string _text;
  Ref<engine::Font> _font;
  float _size = 40;
  float _minSize = 0;
  TextAlignment _alignment = TextAlignment::Center;
  bool _wraps = true;
  bool _hasTags = true;
  bool _isAsGiven = false;
  bool _isRightToLeft = false;
  float _lineSpacing = 1;
  float _letterSpacing = 0;
  TextOutline _outline;
  TextShadow _shadow;
  Color _bottomColor{0, 0, 0, 0};
  bool _isStruck = false;
  bool _overridesColorTags = false;
  bool _tintsSprites = false;

  int _visibleCharacters = -1;
  mutable TextLayout _layout;
  mutable bool _isShaped = false;
};

}  // namespace engine
