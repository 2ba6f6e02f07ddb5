#include "engine/text/TextLayout.h"

#include <fribidi.h>
#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/unistr.h>

#include "engine/text/Font.h"
#include "engine/text/FontFile.h"
#include "engine/text/Sprite.h"

namespace engine {
namespace {

bool IsSpace(char32_t letter) { return letter == U' ' || letter == U'\t' || letter == U'\n' || letter == U'\u200B'; }

/// Thai has no spaces between words, so where a line may end is a matter of dictionaries.
void FindBreaks(const std::u32string& text, std::vector<uint8_t>& mayBreakAfter) {
  mayBreakAfter.assign(text.size(), 0);
  if (std::all_of(text.begin(), text.end(), [](char32_t letter) { return letter < 0x0E00; })) {
    for (size_t i = 0; i < text.size(); ++i) mayBreakAfter[i] = IsSpace(text[i]) || text[i] == U'-';
    return;
  }
  static icu::BreakIterator* const breaks = [] {
    UErrorCode status = U_ZERO_ERROR;
    return icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), status);
  }();
  if (!breaks) return;
  const icu::UnicodeString units =
      icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32*>(text.data()), int32_t(text.size()));
  breaks->setText(units);
  for (int32_t at = breaks->next(); at != icu::BreakIterator::DONE; at = breaks->next())
    if (const int32_t letter = units.countChar32(0, at); letter > 0) mayBreakAfter[size_t(letter) - 1] = 1;
}

hb_script_t ScriptOf(char32_t letter) {
  const hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), letter);
  const bool goesAlong = script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
  return goesAlong ? HB_SCRIPT_COMMON : script;
}

std::vector<FriBidiLevel> FindLevels(std::u32string_view text, bool isRightToLeft) {
  const auto length = FriBidiStrIndex(text.size());
  const auto* letters = reinterpret_cast<const FriBidiChar*>(text.data());
  std::vector<FriBidiCharType> types(text.size());
  std::vector<FriBidiBracketType> brackets(text.size());
  std::vector<FriBidiLevel> levels(text.size());
  fribidi_get_bidi_types(letters, length, types.data());
  fribidi_get_bracket_types(letters, length, types.data(), brackets.data());
  FriBidiParType direction = isRightToLeft ? FRIBIDI_PAR_WRTL : FRIBIDI_PAR_WLTR;
  const bool isRead =
      fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels.data()) != 0;
  if (!isRead) throw std::bad_alloc();
  return levels;
}

}  // namespace

void TextLayout::SetText(std::string_view text, Font& font, const Options& options) {
  _options = options;
  _font = &font;
  _markup = Markup::Read(text, options.hasTags);
  _runs.clear();
  _lines.clear();
  FindBreaks(_markup.text, _mayBreakAfter);
  const auto length = uint32_t(_markup.text.size());
  for (uint32_t begin = 0; begin < length;) {
    const auto end = uint32_t(std::min<size_t>(_markup.text.find(U'\n', begin), length));
    if (end > begin) ShapeParagraph(begin, end, font);
    begin = end + 1;
  }
  _advances.assign(length, 0);
  for (const Run& run : _runs)
    for (const Shaped& glyph : run.glyphs) _advances[glyph.character] += glyph.advance;
}

void TextLayout::ShapeParagraph(uint32_t begin, uint32_t end, Font& font) {
  const std::u32string_view text(_markup.text.data() + begin, end - begin);
  std::vector<FriBidiLevel> levels(text.size());
  if (!_options.isAsGiven) levels = FindLevels(text, _options.isRightToLeft);
  FontFile* const common = font.FileFor(text);

  hb_script_t script = HB_SCRIPT_COMMON;
  for (size_t i = 0; i < text.size(); ++i) {
    const uint16_t style = _markup.styleOf[begin + i];
    const bool isSprite = _markup.styles[style].sprite;  // the letter alone may have been typed
    FontFile* file = isSprite ? nullptr : common;
    if (!isSprite && !common) {
      // Spaces and marks stay with the letters before them.
      Run* const last = _runs.empty() ? nullptr : &_runs.back();
      file = last && last->end == begin + i && last->file && last->file->Has(text[i]) ? last->file
                                                                                      : &font.FileFor(text[i]);
    }
    const hb_script_t own = ScriptOf(text[i]);
    const bool isNewScript = own != HB_SCRIPT_COMMON && script != HB_SCRIPT_COMMON && own != script;
    const bool goesOn = i > 0 && !isNewScript && !isSprite && _runs.back().file == file &&
                        _runs.back().level == levels[i] && _runs.back().style == style;
    if (!goesOn) _runs.push_back({uint32_t(begin + i), 0, file, style, int8_t(levels[i]), {}});
    _runs.back().end = uint32_t(begin + i + 1);
    if (own != HB_SCRIPT_COMMON) script = own;
  }
  for (Run& run : _runs)
    if (run.begin >= begin) Shape(run);
}

void TextLayout::Shape(Run& run) const {
  const float size = SizeOf(run);
  if (!run.file) {
    const Sprite* sprite = _markup.styles[run.style].sprite;
    const glm::vec2 picture(sprite->Size());
    run.glyphs.push_back({0, run.begin, size * 1.1f * picture.x / picture.y, {}});
    return;
  }
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t*>(_markup.text.data()),
                           int(_markup.text.size()), run.begin, int(run.end - run.begin));
  hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_GRAPHEMES);
  hb_buffer_guess_segment_properties(buffer);
  hb_buffer_set_direction(buffer, run.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  std::vector<hb_feature_t> features;
  if (_options.isAsGiven) {
    hb_buffer_set_script(buffer, HB_SCRIPT_COMMON);
    for (const char* name : {"liga", "calt", "clig", "ccmp", "rlig"})
      features.push_back({hb_tag_from_string(name, -1), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END});
  }
  hb_shape(run.file->Shaper(), buffer, features.data(), unsigned(features.size()));

  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer, &count);
  const float unit = size / FontFile::kShaperUnits;
  for (unsigned i = 0; i < count; ++i) {
    const bool isMark = places[i].x_advance == 0;
    run.glyphs.push_back({infos[i].codepoint, infos[i].cluster,
                          float(places[i].x_advance) * unit + (isMark ? 0 : _options.letterSpacing) +
                              (_markup.text[infos[i].cluster] == U' ' ? _options.wordSpacing : 0),
                          glm::vec2(places[i].x_offset, places[i].y_offset) * unit});
  }
}

void TextLayout::BreakLines(float width) {
  constexpr float kTolerance = 1e-3f;
  if (!_lines.empty() && width <= _brokenFor && width + kTolerance >= _width) return;
  _brokenFor = std::numeric_limits<float>::infinity();
  _letters.clear();
  _lines.clear();
  _width = _height = 0;
  const auto length = uint32_t(_markup.text.size());
  uint32_t begin = 0, lastBreak = 0;
  float used = 0, usedAtBreak = 0;
  for (uint32_t i = 0; i < length; ++i) {
    const char32_t letter = _markup.text[i];
    if (letter == U'\n') {
      AddLine(begin, i);
      begin = lastBreak = i + 1;
      used = usedAtBreak = 0;
      continue;
    }
    used += _advances[i];
    if (used > width + kTolerance && !IsSpace(letter) && i > begin && _advances[i] > 0) {
      const bool hasBreak = lastBreak > begin;
      const uint32_t end = hasBreak ? lastBreak : i;
      AddLine(begin, end);
      _brokenFor = width;
      used = hasBreak ? used - usedAtBreak : _advances[i];
      usedAtBreak = 0;
      begin = lastBreak = end;
    }
    if (_mayBreakAfter[i]) {
      lastBreak = i + 1;
      usedAtBreak = used;
    }
  }
  AddLine(begin, length);
}

TextLayout::Caret TextLayout::CaretBefore(uint32_t character) const {
  const auto next = std::upper_bound(_lines.begin() + 1, _lines.end(), character,
                                     [](uint32_t at, const Line& line) { return at < line.firstCharacter; });
  const Line& line = *std::prev(next);
  const auto letters = std::span(_letters).subspan(line.begin, line.end - line.begin);
  // What is joined with the letters before it, and spaces at the line's end, have no letter of their own.
  const Letter* nearest = nullptr;
  for (const Letter& letter : letters)
    if (letter.character <= character && (!nearest || letter.character > nearest->character)) nearest = &letter;
  Caret caret{size_t(&line - _lines.data()), line.isRightToLeft ? line.width : 0};
  if (!nearest) return caret;
  const bool isBehind = nearest->character < character;
  caret.x = nearest->position.x + (isBehind != nearest->isRightToLeft ? nearest->width : 0);
  for (uint32_t i = nearest->character + 1; i < character; ++i)
    if (IsSpace(_markup.text[i])) caret.x += nearest->isRightToLeft ? -_advances[i] : _advances[i];
  return caret;
}

uint32_t TextLayout::CharacterAt(const Caret& caret) const {
  const size_t index = std::min(caret.line, _lines.size() - 1);
  const bool isLast = index + 1 == _lines.size();
  const uint32_t end = isLast ? uint32_t(_markup.text.size()) : _lines[index + 1].firstCharacter - 1;
  uint32_t best = _lines[index].firstCharacter;
  for (uint32_t i = best; i <= end; ++i)
    if (std::abs(CaretBefore(i).x - caret.x) < std::abs(CaretBefore(best).x - caret.x)) best = i;
  return best;
}

void TextLayout::AddLine(uint32_t begin, uint32_t end) {
  const uint32_t firstCharacter = begin;
  // Spaces at the end of a line take no room.
  while (end > begin && IsSpace(_markup.text[end - 1])) --end;
  struct Part {
    const Run* run;
    int8_t level;
  };
  std::vector<Part> parts;
  for (const Run& run : _runs)
    if (run.begin < end && run.end > begin) parts.push_back({&run, run.level});
  // From the innermost direction to the outermost, what runs from right to left is turned round as a whole.
  int8_t highest = 0;
  for (const Part& part : parts) highest = std::max(highest, part.level);
  for (int8_t level = highest; level > 0; --level)
    for (size_t i = 0; i < parts.size(); ++i) {
      size_t last = i;
      while (last < parts.size() && parts[last].level >= level) ++last;
      if (last > i) {
        std::reverse(parts.begin() + std::ptrdiff_t(i), parts.begin() + std::ptrdiff_t(last));
        i = last;
      }
    }

  Line line{.begin = _letters.size(),
            .end = 0,
            .firstCharacter = firstCharacter,
            .width = 0,
            .baseline = 0,
            .isRightToLeft = _options.isRightToLeft};
  float largest = parts.empty() ? 1.f : 0.f;
  bool isFirst = true;
  for (const Run& run : _runs)
    if (run.begin < end && run.end > begin && std::exchange(isFirst, false)) line.isRightToLeft = run.level % 2 != 0;
  for (const Part& part : parts) {
    const float size = SizeOf(*part.run);
    largest = std::max(largest, size);
    for (const Shaped& glyph : part.run->glyphs) {
      if (glyph.character < begin || glyph.character >= end) continue;
      _letters.push_back({part.run->file, glyph.glyph, glyph.character, part.run->style, size,
                          glm::vec2(line.width, 0) + glyph.offset, glyph.advance, part.run->level % 2 != 0});
      line.width += glyph.advance;
    }
  }
  if (line.width > 0) line.width -= _options.letterSpacing;
  line.end = _letters.size();

  const float height = _font->LineHeight() * largest;
  const FontFile& first = *_font->Files().front();
  // The letters stand in the middle of the line's height.
  const float middle = (first.Ascent() - first.Descent()) / 2 * largest;
  const bool isParagraph = firstCharacter > 0 && _markup.text[firstCharacter - 1] == U'\n';
  const float top = _lines.empty() ? 0
                                   : _height + (_options.lineSpacing - 1) * _font->LineHeight() +
                                         (isParagraph ? _options.paragraphSpacing : 0);
  line.baseline = -(top + height / 2 + middle) + _font->Lift() * largest;
  _height = top + height;
  _width = std::max(_width, line.width);
  _lines.push_back(line);
}

}  // namespace engine
