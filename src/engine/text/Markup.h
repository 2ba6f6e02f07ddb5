#pragma once
#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace engine {

class Sprite;

/// How some letters differ from the rest of their text.
struct LetterStyle {
  std::optional<Color> color;
  float opacity = 1;
  float size = 1;  // times that of the text
  bool isUnderlined = false;
  bool isStruck = false;
  Ref<Sprite> sprite;  // stands in place of a letter
};

/// A text with tags, taken apart: <color=red>, <color=#ff8800>, <alpha=#80>, <size=120%>, <u>, <s>, <br>,
/// <sprite=icons/coin>, and the same with </...> where they end; <lt> is a "<". What is no tag stays as it is written.
struct Markup {
  static constexpr char32_t kSprite = U'\uFFFC';

  std::u32string text;
  std::vector<LetterStyle> styles;
  std::vector<uint16_t> styleOf;  // for each letter

  static Markup Read(std::string_view text, bool hasTags);
  /// What a player has written, for a text with tags: it has none itself.
  static std::string WithoutTags(std::string_view text);
};

std::u32string ToUtf32(std::string_view text);
std::string ToUtf8(std::u32string_view text);

}  // namespace engine
