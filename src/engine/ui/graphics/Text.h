#pragma once
#include "engine/maths/Rect.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/graphics/TextLook.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

class Font;
struct ByteColor;

/// Words on a canvas, with the tags of `Markup`. They are wrapped to the rectangle's width, and made smaller where
/// `minSize` allows it to fit them in.
class Text : public Graphic, public ILayoutElement {
  FIELDS(Text, Graphic, _text, _font, _size, _minSize, _alignment, _wraps, _hasTags, _isAsGiven, _isRightToLeft,
         _letterSpacing, _wordSpacing, _lineSpacing, _paragraphSpacing, _outline, _shadow, _bottomColor, _hasGradient,
         _gradient, _gradientPreset, _isStruck, _overridesColorTags, _tintsSprites)
 public:
  const std::string& GetText() const { return _text; }
  void SetText(const std::string& text);
  engine::Font* Font() const { return _font; }
  void SetFont(engine::Font* font);
  float Size() const { return _size; }
  void SetSize(float size) { SetShaped(_size, size); }
  /// Down to which it may shrink to fit in; 0: not at all.
  float MinSize() const { return _minSize; }
  void SetMinSize(float size) { Set(_minSize, size); }
  /// In which the text is shown: smaller than `Size` where it had to fit in.
  float ShownSize();
  engine::Alignment Alignment() const { return _alignment; }
  void SetAlignment(engine::Alignment alignment) { Set(_alignment, alignment); }
  bool IsRightToLeft() const { return _isRightToLeft; }
  void SetRightToLeft(bool isRightToLeft) { SetShaped(_isRightToLeft, isRightToLeft); }
  bool Wraps() const { return _wraps; }
  void SetWraps(bool wraps) { SetShaped(_wraps, wraps); }
  void SetHasTags(bool hasTags) { SetShaped(_hasTags, hasTags); }
  void SetAsGiven(bool isAsGiven) { SetShaped(_isAsGiven, isAsGiven); }

  // In parts of the size, added to what the font asks for; line spacing multiplies.
  float LetterSpacing() const { return _letterSpacing; }
  float WordSpacing() const { return _wordSpacing; }
  float LineSpacing() const { return _lineSpacing; }
  float ParagraphSpacing() const { return _paragraphSpacing; }

  const TextOutline& Outline() const { return _outline; }
  /// Letters fade into it from the top's colour; fully transparent means the same colour everywhere.
  const Color& BottomColor() const { return _bottomColor; }
  void SetBottomColor(const Color& color) { Set(_bottomColor, color); }
  /// Takes the place of the bottom colour.
  bool HasGradient() const { return _hasGradient; }
  void SetHasGradient(bool hasGradient) { Set(_hasGradient, hasGradient); }
  const TextGradient& Gradient() const { return _gradient; }
  void SetGradient(const TextGradient& gradient) { Set(_gradient, gradient); }
  /// Used instead of the text's own gradient.
  engine::GradientPreset* GradientPreset() const { return _gradientPreset; }
  void SetGradientPreset(engine::GradientPreset* preset);
  void SetStruck(bool isStruck) { Set(_isStruck, isStruck); }
  bool OverridesColorTags() const { return _overridesColorTags; }
  void SetOverridesColorTags(bool overrides) { Set(_overridesColorTags, overrides); }
  bool TintsSprites() const { return _tintsSprites; }
  void SetTintsSprites(bool tints) { Set(_tintsSprites, tints); }

  /// Without tags, in the order of reading.
  int CharacterCount() { return int(Shaped().Characters().size()); }

  /// Of no width, in the text's own space; the place after the last character is a place, too.
  Rect CaretBefore(int character);
  /// The character before which the nearest caret stands.
  int CharacterAt(const glm::vec2& point);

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
  Color Faded(Color color, const LetterStyle& style) const;
  /// Of a letter that reaches from one height to the other, where 0 is the line that it stands on and 1 the top of
  /// capital letters.
  std::array<ByteColor, 4> CornersOf(const LetterStyle& style, float low, float high) const;

  std::string _text;
  Ref<engine::Font> _font;
  float _size = 40;
  float _minSize = 0;
  engine::Alignment _alignment = engine::Alignment::Center;
  bool _wraps = true;
  bool _hasTags = true;
  bool _isAsGiven = false;
  bool _isRightToLeft = false;
  float _letterSpacing = 0;
  float _wordSpacing = 0;
  float _lineSpacing = 1;
  float _paragraphSpacing = 0;
  TextOutline _outline;
  TextShadow _shadow;
  Color _bottomColor{0, 0, 0, 0};
  bool _hasGradient = false;
  TextGradient _gradient;
  Ref<engine::GradientPreset> _gradientPreset;
  bool _isStruck = false;
  bool _overridesColorTags = false;
  bool _tintsSprites = false;

  mutable TextLayout _layout;
  mutable bool _isShaped = false;
};

}  // namespace engine
