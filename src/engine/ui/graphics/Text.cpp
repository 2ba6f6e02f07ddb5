/*
 * Shapes a string once into a layout measured in units of the letter size, then breaks, scales and
 * places it as needed. The layout is shared and kept between calls: Shaped fills it when it is out
 * of date, and BreakLines changes its lines for whoever asked last. Whatever reads lines or places
 * must therefore call Arrange first, as Draw, CaretBefore and CharacterAt do. Drawing turns the
 * letters into quads in layers and adds the strokes last.
 */
#include "engine/ui/graphics/Text.h"

#include "engine/text/Font.h"
#include "engine/text/FontFile.h"
#include "engine/text/Quads.h"
#include "engine/text/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(Text)

void Text::OnFieldsSet() {
  Graphic::OnFieldsSet();
  // Fields set from outside may include the text, the font or the spacing, so the old shape cannot
  // be kept.
  _isShaped = false;
}

void Text::Reshape() {
  _isShaped = false;
  Redraw();
  Layout::MarkForRebuild(Rectangle());
}

// A clock or a counter changes all the time, but seldom its size: then nothing else has to move.
void Text::SetText(const std::string& text) {
  if (text == _text) return;
  const auto wishes = [this] { return std::pair(Layout::WishOf(Rectangle(), 0), Layout::WishOf(Rectangle(), 1)); };
  // Comparing is worth it only if the old text is already shaped; otherwise it would be shaped
  // just to be thrown away, and the layout is marked at once.
  const bool isMeasured = _isShaped && IsRunning();
  // Has to be taken before the text changes, since the wishes are worked out from the current
  // text.
  const auto before = isMeasured ? wishes() : decltype(wishes())();
  _text = text;
  _isShaped = false;
  Redraw();
  if (!isMeasured || wishes() != before) Layout::MarkForRebuild(Rectangle());
}

void Text::SetFont(engine::Font* font) {
  if (font == _font.Get()) return;
  _font = font;
  Reshape();
}

void Text::SetGradientPreset(engine::GradientPreset* preset) {
  if (preset == _gradientPreset.Get()) return;
  _gradientPreset = preset;
  // A gradient changes colours and no measures, so neither shaping nor layout is repeated.
  Redraw();
}

TextLayout& Text::Shaped() const {
  // The flag is set and tested in one step, so repeated calls get the kept layout. The letter size
  // is not passed on, which is why trying other sizes needs no new shaping.
  if (!std::exchange(_isShaped, true))
    _layout.SetText(
        _text, _font ? *_font : engine::Font::Default(),
        {_hasTags, _isAsGiven, _isRightToLeft, _letterSpacing, _wordSpacing, _lineSpacing, _paragraphSpacing});
  return _layout;
}

float Text::PreferredWidth() const {
  TextLayout& layout = Shaped();
  // Measured without a limit, as one line for each paragraph, and the shared layout stays broken
  // like that until the next caller breaks it again.
  layout.BreakLines();
  return std::ceil(layout.Width() * _size);
}

float Text::PreferredHeight() const {
  TextLayout& layout = Shaped();
  // The height depends on the width the rectangle has now, so that must be settled first. A width
  // of 300 at size 30 breaks lines at 10 units.
  layout.BreakLines(_wraps ? Rectangle().Size().x / _size : std::numeric_limits<float>::infinity());
  return std::ceil(layout.Height() * _size);
}

std::optional<std::string> Text::ShownText() const { return ToUtf8(Shaped().Characters()); }

float Text::ShownSize() { return Arrange(); }

// Finds the size to draw with and leaves the lines broken for just that size. Text that may not
// shrink keeps its full size even if it runs over its rectangle.
float Text::Arrange() const {
  TextLayout& layout = Shaped();
  const glm::vec2 room = Rectangle().Size();
  const auto fits = [&](float size) {
    layout.BreakLines(_wraps ? room.x / size : std::numeric_limits<float>::infinity());
    return layout.Width() * size <= room.x + 0.5f && layout.Height() * size <= room.y + 0.5f;
  };
  if (fits(_size) || _minSize <= 0 || _minSize >= _size) return _size;
  // Halves the range until it is at most 0.5 wide: from 10 to 40 that takes six tries. The low end
  // is either a size that fitted or the smallest one allowed, which is used even if it does not
  // fit.
  float low = _minSize, high = _size;
  while (high - low > 0.5f) {
    const float middle = (low + high) / 2;
    (fits(middle) ? low : high) = middle;
  }
  // The last try may have been a size that was too large, and its line breaks would be left in the
  // layout.
  fits(low);
  return low;
}

glm::vec2 Text::CornerOf(const TextLayout::Line& line, float size) const {
  const Rect rect = Rectangle().LocalRect();
  const glm::vec2 corner =
      rect.Min() + (rect.Size() - glm::vec2(line.width, _layout.Height()) * size) * ShareOf(_alignment);
  return {corner.x, corner.y + (_layout.Height() + line.baseline) * size};
}

/// Shadow and outline fade with the letters.
Color Text::Faded(Color color, const LetterStyle& style) const {
  color.a *= GetColor().a * style.opacity;
  return color;
}

Color Text::ColorOf(const LetterStyle& style) const {
  // A colour from a tag takes the place of the text's own colour unless tags are overridden; the
  // opacity of the style counts either way.
  Color color = style.color && !_overridesColorTags ? *style.color : GetColor();
  color.a *= style.opacity;
  return color;
}

std::array<ByteColor, 4> Text::CornersOf(const LetterStyle& style, float low, float high) const {
  const Color own = ColorOf(style);
  const bool isTagged = style.color && !_overridesColorTags;
  // Starts with one colour in all corners. A gradient then tints that colour, while a plain bottom
  // colour replaces it below and leaves letters with a colour tag alone.
  TextGradient gradient{own, own, own, own};
  if (_hasGradient) {
    gradient = _gradientPreset ? _gradientPreset->Gradient() : _gradient;
    for (Color* color : {&gradient.topLeft, &gradient.topRight, &gradient.bottomLeft, &gradient.bottomRight})
      *color = {color->r * own.r, color->g * own.g, color->b * own.b, color->a * own.a};
  } else if (_bottomColor.a > 0 && !isTagged) {
    gradient.bottomLeft = gradient.bottomRight = _bottomColor;
  }
  // The corners lie beyond the letter, so the colours go on a little beyond the ends that they reach on it.
  const auto at = [&](const Color& bottom, const Color& top, float height) {
    return Mix(bottom, top, std::clamp(height, -0.3f, 1.3f));
  };
  // The order is bottom left, top left, top right, bottom right. Low and high are heights above
  // the baseline in capital letters, 0 at the baseline and 1 at their top.
  return {at(gradient.bottomLeft, gradient.topLeft, low), at(gradient.bottomLeft, gradient.topLeft, high),
          at(gradient.bottomRight, gradient.topRight, high), at(gradient.bottomRight, gradient.topRight, low)};
}

Rect Text::CaretBefore(int character) {
  const float size = Arrange();
  // The count itself is a valid place, after the last character; values outside are brought to the
  // nearer end.
  const TextLayout::Caret caret = _layout.CaretBefore(uint32_t(std::clamp(character, 0, CharacterCount())));
  const glm::vec2 corner = CornerOf(_layout.Lines()[caret.line], size);
  // A rectangle without width. At size 40 it starts 10 below the baseline and is 44 high.
  return {corner.x + caret.x * size, corner.y - size * 0.25f, 0, size * 1.1f};
}

int Text::CharacterAt(const glm::vec2& point) {
  const float size = Arrange();
  const std::vector<TextLayout::Line>& lines = _layout.Lines();
  size_t line = 0;
  while (line + 1 < lines.size() && point.y < CornerOf(lines[line], size).y - size * 0.25f) ++line;
  // Lines are passed while the point lies more than a quarter of the size below their baseline,
  // the depth of the caret. A point above the text thus belongs to the first line and one below it
  // to the last.
  return int(_layout.CharacterAt({line, (point.x - CornerOf(lines[line], size).x) / size}));
}

void Text::Draw(std::vector<Quad>& quads) {
  // Must come first: both steps below read the lines that it leaves in the layout.
  const float size = Arrange();
  DrawLetters(quads, size);
  DrawStrokes(quads, size);
}

void Text::DrawLetters(std::vector<Quad>& quads, float size) const {
  // All shadows lie below all outlines, and those below all faces: no letter's line covers its neighbour.
  enum Pass { kShadow, kOutline, kFace };
  for (const Pass pass : {kShadow, kOutline, kFace}) {
    if ((pass == kShadow && _shadow.color.a <= 0) || (pass == kOutline && _outline.width <= 0)) continue;
    for (const TextLayout::Line& line : _layout.Lines()) {
      const glm::vec2 corner = CornerOf(line, size);
      for (size_t i = line.begin; i < line.end; ++i) {
        const TextLayout::Letter& letter = _layout.Letters()[i];
        const glm::vec2 pen = corner + letter.position * size;
        // A letter without a font file is a picture in the text. It is drawn once, with the faces,
        // and has neither shadow nor outline.
        if (!letter.file) {
          if (pass == kFace) DrawSprite(quads, letter, pen, size);
          continue;
        }
        const Glyph& glyph = letter.file->GetGlyph(letter.glyph);
        // Spaces and other glyphs without a shape take up room but need no quad.
        if (glyph.size.x <= 0) continue;
        const float scale = size * letter.size;
        const LetterStyle& style = _layout.Styles()[letter.style];
        Quad& quad = quads.emplace_back();
        quad.shape = Quad::Shape::Glyph;
        quad.part = glyph.part;
        quad.half = glyph.size * scale / 2.f;
        quad.center = pen + glyph.min * scale + quad.half;
        quad.radius = Glyph::kReach * scale;
        // The shadow grows as much as the outline, so it matches the outlined letter; the face
        // does not grow. A width of 0.3 counts as 0.15.
        quad.grow = std::min(_outline.width, 0.15f) * scale * (pass == kFace ? 0.f : 1.f);
        if (pass == kShadow) {
          quad.center += _shadow.offset * scale;
          quad.soft = _shadow.soft * scale;
          quad.SetColor(Faded(_shadow.color, style));
        } else if (pass == kOutline) {
          quad.SetColor(Faded(_outline.color, style));
        } else {
          // Heights are taken from the line's baseline, so the colours run evenly through
          // neighbouring letters: with capitals 20 high, a quad from -4 to 24 gives -0.2 and 1.2.
          const float capitals = letter.file->CapitalHeight() * scale, middle = quad.center.y - corner.y;
          quad.colors = CornersOf(style, (middle - quad.half.y) / capitals, (middle + quad.half.y) / capitals);
        }
      }
    }
  }
}

void Text::DrawSprite(std::vector<Quad>& quads, const TextLayout::Letter& letter, const glm::vec2& pen,
                      float size) const {
  const LetterStyle& style = _layout.Styles()[letter.style];
  if (!style.sprite) return;
  const float height = 1.1f * letter.size * size;
  const Canvas* canvas = Canvas::Of(Owner());
  // Set a little below the baseline to sit among the letters: at size 50 and letter size 1 it is
  // 55 high and starts 9.9 below.
  Quad quad = style.sprite->InRect({pen.x, pen.y - height * 0.18f, letter.width * size, height},
                                   canvas ? canvas->Root().ScaleFactor() : 1);
  // White leaves the picture its own colours, yet it still fades with the text and the style.
  quad.SetColor(_tintsSprites ? ColorOf(style) : Color(1, 1, 1, GetColor().a * style.opacity));
  quads.push_back(quad);
}

void Text::DrawStrokes(std::vector<Quad>& quads, float size) const {
  const auto stroke = [&](float from, float to, float y, const Color& color) {
    Quad& quad = quads.emplace_back();
    // Centred on y, with a radius of half its thickness for round ends: at size 50 it is 4 thick.
    quad.SetRect({from, y - size * 0.04f, to - from, size * 0.08f});
    quad.SetColor(color);
    quad.radius = size * 0.04f;
  };
  for (const TextLayout::Line& line : _layout.Lines()) {
    const glm::vec2 corner = CornerOf(line, size);
    // One stroke for all neighbours of a style.
    for (size_t i = line.begin; i < line.end;) {
      const uint16_t style = _layout.Letters()[i].style;
      const float from = _layout.Letters()[i].position.x;
      float to = from;
      // Takes at least the letter it starts with, so the outer loop moves on each time, and stops
      // at a new style or at the end of the line.
      for (; i < line.end && _layout.Letters()[i].style == style; ++i)
        to = _layout.Letters()[i].position.x + _layout.Letters()[i].width;
      const LetterStyle& look = _layout.Styles()[style];
      const glm::vec2 range = corner.x + glm::vec2(from, to) * size;
      if (look.isUnderlined) stroke(range.x, range.y, corner.y - size * 0.1f, ColorOf(look));
      // The height follows the style's letter size, to cross small and large letters alike, while
      // underlines stay at one depth along the line.
      if (look.isStruck || _isStruck) stroke(range.x, range.y, corner.y + size * 0.28f * look.size, ColorOf(look));
    }
  }
}

}  // namespace engine
