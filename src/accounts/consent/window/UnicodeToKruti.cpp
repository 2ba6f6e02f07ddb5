/*
 * Turns Hindi in Unicode into the letters that an old font draws, first putting them in the order
 * of drawing and then swapping them through one table. The order is settled in UTF-32, where one
 * index is one code point; quotes and the table work on UTF-8. Convert must run just once on a
 * text, since its output holds characters that are keys as well: ग gives x, and a second run would
 * turn that into Û.
 */
#include "accounts/consent/window/UnicodeToKruti.h"

#include "engine/text/Markup.h"

namespace game {
namespace {

constexpr char32_t kShortI = U'\u093F', kVirama = U'\u094D', kNukta = U'\u093C', kRa = U'\u0930';
constexpr std::u32string_view kVowelSigns =
    U"\u093E\u093F\u0940\u0941\u0942\u0943\u0947\u0948\u094B\u094C\u0902:\u0901\u0945";

/// What becomes what, one after the other: longer groups stand before their parts.
constexpr std::pair<std::string_view, std::string_view> kTable[] = {
    // clang-format off
    {"‘", "^"}, {"’", "*"}, {"“", "Þ"}, {"”", "ß"}, {"(", "¼"}, {")", "½"}, {"{", "¿"}, {"}", "À"}, {"=", "¾"},
    {"।", "A"}, {"?", "\\"}, {"-", "&"}, {"µ", "&"}, {"॰", "Œ"}, {",", "]"}, {".", "-"}, {"् ", "~ "}, {"०", "å"},
    {"१", "ƒ"}, {"२", "„"}, {"३", "…"}, {"४", "†"}, {"५", "‡"}, {"६", "ˆ"}, {"७", "‰"}, {"८", "Š"}, {"९", "‹"},
    {"x", "Û"}, {"फ़्", "¶"}, {"क़", "d"}, {"ख़", "[k"}, {"ग़", "x"}, {"ज़्", "T"}, {"ज़", "t"}, {"ड़", "M+"},
    {"ढ़", "<+"}, {"फ़", "Q"}, {"य़", ";"}, {"ऱ", "j"}, {"ऩ", "u"}, {"त्त्", "Ù"}, {"त्त", "Ùk"}, {"क्त", "Dr"},
    {"दृ", "–"}, {"कृ", "—"}, {"ह्न", "à"}, {"ह्य", "á"}, {"हृ", "â"}, {"ह्म", "ã"}, {"ह्र", "ºz"}, {"ह्", "º"},
    {"द्द", "í"}, {"क्ष्", "{"}, {"क्ष", "{k"}, {"त्र्", "«"}, {"त्र", "="}, {"ज्ञ", "K"}, {"छ्य", "Nî"},
    {"ट्य", "Vî"}, {"ठ्य", "Bî"}, {"ड्य", "Mî"}, {"ढ्य", "<î"}, {"द्य", "|"}, {"द्व", "}"}, {"श्र", "J"},
    {"ट्र", "Vª"}, {"ड्र", "Mª"}, {"ढ्र", "<ª"}, {"छ्र", "Nª"}, {"क्र", "Ø"}, {"फ्र", "Ý"}, {"द्र", "æ"},
    {"प्र", "ç"}, {"ग्र", "xz"}, {"रु", "#"}, {"रू", ":"}, {"्र", "z"}, {"ओ", "vks"}, {"औ", "vkS"}, {"आ", "vk"},
    {"अ", "v"}, {"ई", "bZ"}, {"इ", "b"}, {"उ", "m"}, {"ऊ", "Å"}, {"ऐ", ",s"}, {"ए", ","}, {"ऋ", "_"}, {"क्", "D"},
    {"क", "d"}, {"क्क", "ô"}, {"ख्", "["}, {"ख", "[k"}, {"ग्", "X"}, {"ग", "x"}, {"घ्", "?"}, {"घ", "?k"},
    {"ङ", "³"}, {"चै", "pS"}, {"च्", "P"}, {"च", "p"}, {"छ", "N"}, {"ज्", "T"}, {"ज", "t"}, {"झ्", "÷"},
    {"झ", ">"}, {"ञ", "¥"}, {"ट्ट", "ê"}, {"ट्ठ", "ë"}, {"ट", "V"}, {"ठ", "B"}, {"ड्ड", "ì"}, {"ड्ढ", "ï"},
    {"ड", "M"}, {"ढ", "<"}, {"ण्", "."}, {"ण", ".k"}, {"त्", "R"}, {"त", "r"}, {"थ्", "F"}, {"थ", "Fk"},
    {"द्ध", ")"}, {"द", "n"}, {"ध्", "/"}, {"ध", "/k"}, {"न्", "U"}, {"न", "u"}, {"प्", "I"}, {"प", "i"},
    {"फ्", "¶"}, {"फ", "Q"}, {"ब्", "C"}, {"ब", "c"}, {"भ्", "H"}, {"भ", "Hk"}, {"म्", "E"}, {"म", "e"},
    {"य्", "¸"}, {"य", ";"}, {"र", "j"}, {"ल्", "Y"}, {"ल", "y"}, {"ळ", "G"}, {"व्", "O"}, {"व", "o"}, {"श्", "'"},
    {"श", "'k"}, {"ष्", "\""}, {"ष", "\"k"}, {"स्", "L"}, {"स", "l"}, {"ह", "g"}, {"ऑ", "v‚"}, {"ॉ", "‚"},
    {"ो", "ks"}, {"ौ", "kS"}, {"ा", "k"}, {"ी", "h"}, {"ु", "q"}, {"ू", "w"}, {"ृ", "`"}, {"े", "s"}, {"ै", "S"},
    {"ं", "a"}, {"ँ", "¡"}, {"ः", "%"}, {"ॅ", "W"}, {"ऽ", "·"}, {"् ", "~ "}, {"्", "~"},
    // clang-format on
};

// Goes on behind the text just put in, so a replacement is not searched again in the same pass. An
// empty from would be found at every place, and the loop would not end.
void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
  for (size_t at = text.find(from); at != text.npos; at = text.find(from, at + to.size()))
    text.replace(at, from.size(), to);
}

/// Letters with a dot below are written as two, apart from two that the fonts know as one.
std::u32string WithNuktas(const std::u32string& text) {
  // The two strings run in parallel: U+095B is at place 3 and becomes U+091C, also at place 3,
  // followed by the dot.
  static constexpr std::u32string_view composed = U"\u0958\u0959\u095A\u095B\u095C\u095D\u095E\u095F";
  static constexpr std::u32string_view bases = U"\u0915\u0916\u0917\u091C\u0921\u0922\u092B\u092F";
  std::u32string result;
  for (const char32_t letter : text) {
    if (const size_t place = composed.find(letter); place != composed.npos) {
      result += {bases[place], kNukta};
    } else if (letter == kNukta && !result.empty() && (result.back() == U'\u0928' || result.back() == kRa)) {
      // The next code point is the same letter with its dot: U+0928 becomes U+0929, and U+0930
      // becomes U+0931.
      ++result.back();
    } else {
      result += letter;
    }
  }
  return result;
}

/// The short i is drawn before its syllable.
void MoveShortI(std::u32string& text) {
  for (size_t i = 1; i < text.size(); ++i) {
    if (text[i] != kShortI) continue;
    size_t start = i - 1;
    if (text[start] == kNukta && start > 0) --start;
    // Consonants joined by a virama belong to the syllable too, so स्थि becomes fस्थ: from थ at 2
    // the start goes back to स at 0.
    while (start >= 2 && text[start - 1] == kVirama) {
      start -= 2;
      if (text[start] == kNukta && start > 0) --start;
    }
    // One letter goes out and one comes in before it, so the length stays the same and i needs no
    // correction.
    text.erase(i, 1);
    text.insert(start, 1, U'f');
  }
}

/// An r before a consonant is drawn above the end of the syllable.
void MoveReph(std::u32string& text) {
  const std::u32string reph{kRa, kVirama};
  text += U"  ";
  for (size_t at = text.find(reph); at != text.npos && at > 0; at = text.find(reph)) {
    size_t end = at + 3;
    while (end < text.size() && kVowelSigns.find(text[end]) != kVowelSigns.npos) ++end;
    // In वर्षा the r is at 1 and the syllable is षा, at 3 and 4, which gives वषाZ. Equal syllables
    // further on are changed in the same round.
    const std::u32string syllable = text.substr(at + 2, end - at - 2);
    for (size_t found = at; found != text.npos; found = text.find(reph + syllable, found))
      text.replace(found, reph.size() + syllable.size(), syllable + U'Z');
  }
  text.resize(text.size() - 2);
}

void PairQuotes(std::string& text, const std::string& quote, const std::string& first, const std::string& second) {
  // Takes the first quote left each time and changes sides after it: 'a' 'b' becomes ^a* ^b*.
  // Neither replacement may contain the quote, or the loop would not end.
  for (bool isFirst = true; text.find(quote) != text.npos; isFirst = !isFirst)
    text = UnicodeToKruti::ReplaceFirstOccurrence(text, quote, isFirst ? first : second);
}

}  // namespace

std::string UnicodeToKruti::ReplaceFirstOccurrence(const std::string& text, const std::string& search,
                                                   const std::string& replacement) {
  const size_t at = text.find(search);
  return at == text.npos ? text : text.substr(0, at) + replacement + text.substr(at + search.size());
}

std::string UnicodeToKruti::Convert(const std::string& text) {
  std::string quoted = text;
  // Before the table, which itself gives ' for श् and " for ष्; those must not be taken for
  // quotes.
  PairQuotes(quoted, "'", "^", "*");
  PairQuotes(quoted, "\"", "ß", "Þ");
  std::u32string letters = WithNuktas(ToUtf32(quoted));
  MoveShortI(letters);
  MoveReph(letters);
  std::string result = ToUtf8(letters);
  // The order of the rows counts, for a row also sees what earlier ones have put in: - becomes &
  // before . becomes -, so a full stop does not end as &. हिन्दी, by now fहन्दी, ends as fgUnh.
  for (const auto& [from, to] : kTable) ReplaceAll(result, from, to);
  return result;
}

}  // namespace game
