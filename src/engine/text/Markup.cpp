/*
 * Splits a text with tags into plain letters and a list of styles, and converts between UTF-8 and
 * UTF-32 for it. Reader goes through the letters once: a tag it knows adds a style, and each
 * letter stores the index of the latest style. A "<" that begins no known tag is kept as a letter.
 * Colours and sizes have stacks, so that an end tag can return to the value before.
 */
#include "engine/text/Markup.h"

#include <charconv>

#include "engine/assets/Assets.h"
#include "engine/text/Sprite.h"

namespace engine {
namespace {

std::optional<Color> ReadColor(std::string_view text) {
  // A name is replaced by its code, and Color::Parse reads either form from there.
  static constexpr std::pair<std::string_view, std::string_view> names[] = {
      {"red", "#ff0000"},    {"green", "#00ff00"},  {"blue", "#0000ff"},   {"white", "#ffffff"}, {"black", "#000000"},
      {"yellow", "#ffff00"}, {"orange", "#ff8000"}, {"purple", "#a020f0"}, {"cyan", "#00ffff"},  {"grey", "#808080"},
  };
  for (const auto& [name, code] : names)
    if (text == name) text = code;
  Color color;
  return Color::Parse(text, color) ? std::optional(color) : std::nullopt;
}

std::optional<float> ReadNumber(std::string_view text) {
  float number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Only the beginning has to be a number, so the "%" in "120%" is ignored and 120 comes back.
  return error == std::errc() ? std::optional(number) : std::nullopt;
}

class Reader {
 public:
  Markup Read(std::string_view source, bool hasTags) {
    const std::u32string text = ToUtf32(source);
    // The first style is the plain one, so styles.back() exists from the first letter on.
    _markup.styles.emplace_back();
    for (size_t i = 0; i < text.size(); ++i) {
      // In "a < b <u>c" the first "<" finds the end of the later tag, but " b <u" is no tag. Only
      // that one "<" is then added, and reading goes on right behind it, so the real tag is still
      // found.
      const size_t end = hasTags && text[i] == U'<' ? text.find(U'>', i) : text.npos;
      if (end != text.npos && TakeTag(ToUtf8({text.data() + i + 1, end - i - 1})))
        i = end;
      else
        Add(text[i]);
    }
    // A member is not moved by itself on return. It leaves this reader empty, which is why
    // Markup::Read makes a new one for each text.
    return std::move(_markup);
  }

 private:
  void Add(char32_t letter) {
    _markup.text += letter;
    _markup.styleOf.push_back(uint16_t(_markup.styles.size() - 1));
  }

  /// False for what is no tag.
  bool TakeTag(std::string_view tag) {
    const bool isEnd = tag.starts_with('/');
    if (isEnd) tag.remove_prefix(1);
    // The name ends at "=" or a space, and the value starts behind the "=", so <sprite=icons/coin>
    // and <sprite name="icons/coin"> give the same path.
    const size_t equals = tag.find_first_of("= ");
    const std::string_view name = tag.substr(0, equals);
    std::string_view value = equals == tag.npos ? "" : tag.substr(tag.find('=') + 1);
    if (value.size() > 1 && value.front() == '"') value = value.substr(1, value.size() - 2);

    if (name == "br") return Add(U'\n'), true;
    if (name == "lt") return Add(U'<'), true;
    if (name == "sprite") return AddSprite(std::string(value));
    // Works on a copy: letters already added point to the old style, which must stay as it is.
    LetterStyle style = _markup.styles.back();
    if (name == "u")
      style.isUnderlined = !isEnd;
    else if (name == "s")
      style.isStruck = !isEnd;
    else if (name == "color" && (isEnd || ReadColor(value)))
      style.color = Change(_colors, isEnd, isEnd ? std::nullopt : ReadColor(value));
    else if (name == "size" && (isEnd || ReadNumber(value)))
      style.size = Change(_sizes, isEnd, ReadNumber(value).value_or(100) / 100);
    else if (name == "alpha" && value.size() == 3)
      style.opacity = float(std::strtol(std::string(value.substr(1)).c_str(), nullptr, 16)) / 255;
    else
      return false;
    _markup.styles.push_back(style);
    return true;
  }

  /// A tag that ends gives back what its beginning changed.
  template <class T>
  static T Change(std::vector<T>& stack, bool isEnd, const T& value) {
    if (!isEnd)
      stack.push_back(value);
    else if (stack.size() > 1)
      stack.pop_back();
    return stack.back();
  }

  bool AddSprite(const std::string& path) {
    auto* sprite = Assets::TryLoad<Sprite>(path);
    if (!sprite) return false;
    const LetterStyle before = _markup.styles.back();
    _markup.styles.push_back(before);
    _markup.styles.back().sprite = sprite;
    Add(Markup::kSprite);
    // The sprite belongs to one letter only; what follows gets the earlier style back.
    _markup.styles.push_back(before);
    return true;
  }

  Markup _markup;
  std::vector<std::optional<Color>> _colors{std::nullopt};
  std::vector<float> _sizes{1};
};

}  // namespace

Markup Markup::Read(std::string_view text, bool hasTags) { return Reader().Read(text, hasTags); }

std::string Markup::WithoutTags(std::string_view text) {
  std::string result;
  // Read turns each "<lt>" back into "<", so "a<b" looks the same in the end.
  for (const char letter : text) letter == '<' ? result += "<lt>" : result += letter;
  return result;
}

std::u32string ToUtf32(std::string_view text) {
  std::u32string result;
  for (size_t i = 0; i < text.size();) {
    const auto first = static_cast<unsigned char>(text[i]);
    // The first byte tells the length; 0 marks a byte that can only continue a letter.
    const size_t length = first < 0x80 ? 1 : first >= 0xf0 ? 4 : first >= 0xe0 ? 3 : first >= 0xc0 ? 2 : 0;
    if (length == 0 || i + length > text.size()) {  // broken text shows where it is broken
      result += U'\uFFFD';
      ++i;
      continue;
    }
    // The mask keeps the payload of the first byte, and each further byte adds 6 bits: C3 A9 gives
    // 3, then 3 << 6 | 0x29 = 0xE9, "é".
    char32_t letter = length == 1 ? first : first & (0x7fu >> length);
    for (size_t k = 1; k < length; ++k) letter = letter << 6 | (static_cast<unsigned char>(text[i + k]) & 0x3fu);
    result += letter;
    i += length;
  }
  return result;
}

std::string ToUtf8(std::u32string_view text) {
  std::string result;
  for (const char32_t letter : text) {
    const auto add = [&](char32_t bits) { result += char(bits); };
    // Writes six bits as a continuing byte, the highest group first: U+20AC becomes E2 82 AC.
    const auto next = [&](int shift) { add(0x80 | (letter >> shift & 0x3f)); };
    if (letter < 0x80) {
      add(letter);
    } else if (letter < 0x800) {
      add(0xc0 | letter >> 6);
      next(0);
    } else if (letter < 0x10000) {
      add(0xe0 | letter >> 12);
      next(6), next(0);
    } else {
      add(0xf0 | letter >> 18);
      next(12), next(6), next(0);
    }
  }
  return result;
}

}  // namespace engine
