/*
 * Shortens big numbers to text with one suffix per power of 1000, reads such text back, and offers
 * helpers for letter case, trimming and striking through. Both number directions rest on the same
 * suffix table, followed by letter pairs that count in base 26, so a change to the table shifts
 * the meaning of every pair. Case changes go through ICU with the root locale, so they do not
 * depend on the user's language.
 */
#include "core/utils/StringUtils.h"

#include <unicode/locid.h>
#include <unicode/regex.h>

#include "core/utils/MathUtils.h"
#include "engine/maths/Number.h"

namespace game {
namespace {

constexpr std::string_view kSuffixes[] = {"", "K", "M", "B", "T"};  // then "aa", "ab", ...
constexpr int kSuffixCount = int(std::size(kSuffixes)), kLetters = 26;

// 4 gives "T", 5 gives "aa", 6 "ab" and 31 "ba". The greatest double needs 102, which is "dt", so
// the first letter stays within the alphabet.
std::string SuffixOf(int thousands) {
  if (thousands < kSuffixCount) return std::string(kSuffixes[thousands]);
  const int place = thousands - kSuffixCount;
  return {char('a' + place / kLetters), char('a' + place % kLetters)};
}

double ParseNumber(std::string_view text) {
  const auto number = engine::ToNumber<double>(text);
  if (!number) throw std::invalid_argument("Invalid number format");
  return *number;
}

}  // namespace

std::string StringUtils::BigNumberToString(double target, int amountNumbers, bool shouldUseInt) {
  // Infinity and NaN have no places to count, so they leave here with the small numbers.
  if (!std::isfinite(target) || std::abs(target) < 1000)
    return FloatingToString(shouldUseInt ? std::trunc(target) : target, amountNumbers);
  // 12345 has 5 places, so `thousands` is 1 and the mantissa 12.345. With three digits wanted, two
  // stand before the point and one decimal remains: "12.3K".
  const int thousands = (Decimal::Of(target).PlacesBeforePoint() - 1) / 3;
  const Decimal mantissa = Decimal::Of(target, 15).Shifted(-3 * thousands);
  const int decimals = amountNumbers < 0 ? 2 : amountNumbers - mantissa.PlacesBeforePoint();
  return DecimalFloatingToString(mantissa, decimals) + SuffixOf(thousands);
}

double StringUtils::BigStringToNumber(std::string_view str) {
  if (str.empty()) throw std::invalid_argument("Input is null or empty");
  // The first character that cannot belong to a number starts the suffix: "2.5K" is read as 2.5
  // times 1000. The suffix is lowered because `GetMultiplier` accepts letter pairs in lower case
  // only. A plain number loses its commas, so "1,234" is 1234.
  const size_t end = str.find_first_not_of("0123456789.,-");
  if (end != str.npos)
    return ParseNumber(str.substr(0, end)) * GetMultiplier(ToCase(str.substr(end), StringCaseType::Lower));
  std::string plain(str);
  std::erase(plain, ',');
  return ParseNumber(plain);
}

// The reverse of `SuffixOf`: "K" is at place 1 and gives 10^3, "aa" stands for 5 and gives 10^15.
// An empty suffix is found at place 0 and gives 1.
double StringUtils::GetMultiplier(std::string_view suffix) {
  const std::string upper = ToCase(suffix, StringCaseType::Upper);
  const auto known = std::find(std::begin(kSuffixes), std::end(kSuffixes), upper);
  if (known != std::end(kSuffixes)) return std::pow(10., 3 * (known - std::begin(kSuffixes)));
  const auto isLetter = [](char one) { return one >= 'a' && one <= 'z'; };
  if (suffix.size() != 2 || !isLetter(suffix[0]) || !isLetter(suffix[1])) return 1;
  return std::pow(10., 3 * ((suffix[0] - 'a') * kLetters + suffix[1] - 'a' + kSuffixCount));
}

std::string StringUtils::FloatingToString(double target, int amountNumbers, std::string_view format) {
  return FormatNumber(MathUtils::Floor(target, amountNumbers), format);
}
std::string StringUtils::FloatingToString(float target, int amountNumbers, std::string_view format) {
  return FormatNumber(MathUtils::Round(target, amountNumbers), format);
}
// A negative `amountNumbers` leaves the number uncut.
std::string StringUtils::DecimalFloatingToString(const Decimal& target, int amountNumbers, std::string_view format) {
  return FormatNumber(amountNumbers < 0 ? target : target.Floored(amountNumbers), format);
}

std::string StringUtils::ToSnakeCase(std::string_view str) {
  // An acronym before a capitalised word, a word, a single capital, or a number.
  UErrorCode error = U_ZERO_ERROR;
  // Compiled once, on the first call. The acronym must come first and stops before the capital of
  // the next word, so "UIScreen" splits into "UI" and "Screen". Characters that fit no alternative
  // are dropped.
  static const std::unique_ptr<icu::RegexPattern> word(
      icu::RegexPattern::compile(u"[A-Z]{2,}(?=[A-Z][a-z]+[0-9]*|\\b)|[A-Z]?[a-z]+[0-9]*|[A-Z]|[0-9]+", 0, error));
  const auto text = icu::UnicodeString::fromUTF8(str);
  const std::unique_ptr<icu::RegexMatcher> match(word->matcher(text, error));
  std::string result;
  while (match->find(error)) {
    // The position in the source decides, so "_value" keeps its leading underscore.
    if (match->start(error) > 0) result += '_';
    match->group(error).toLower(icu::Locale::getRoot()).toUTF8String(result);
  }
  return result;
}

std::string StringUtils::ToCase(std::string_view str, StringCaseType caseType) {
  if (caseType == StringCaseType::None) return std::string(str);
  auto text = icu::UnicodeString::fromUTF8(str);
  const icu::Locale& any = icu::Locale::getRoot();
  std::string result;
  return (caseType == StringCaseType::Upper ? text.toUpper(any) : text.toLower(any)).toUTF8String(result);
}

std::string StringUtils::Trim(std::string_view s) {
  static constexpr std::string_view kBlanks = " \t\r\n";
  const size_t first = s.find_first_not_of(kBlanks);
  // Text of blanks alone has no first character to cut from, so it is answered before the length
  // is computed.
  return first == s.npos ? "" : std::string(s.substr(first, s.find_last_not_of(kBlanks) - first + 1));
}

std::string StringUtils::StrikeThrough(std::string_view s) {
  std::string result;
  for (size_t i = 0; i < s.size(); ++i) {
    result += s[i];
    // In UTF-8 the bytes after a character's first one look like 10xxxxxx. The combining stroke
    // must wait for the last of them, or it would split the character.
    const bool isEndOfLetter = i + 1 == s.size() || (s[i + 1] & 0xC0) != 0x80;
    if (isEndOfLetter) result += "\u0336";
  }
  return result;
}

}  // namespace game
