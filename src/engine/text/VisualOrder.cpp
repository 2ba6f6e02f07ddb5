#include "engine/text/VisualOrder.h"

#include <unicode/ubidi.h>
#include <unicode/unistr.h>
#include <unicode/ushape.h>

#include <memory>

namespace engine {
namespace {

bool IsVowelMark(UChar letter) { return letter >= 0x064B && letter <= 0x0652; }

icu::UnicodeString Joined(const icu::UnicodeString& line) {
  icu::UnicodeString plain, joined;
  for (int32_t i = 0; i < line.length(); ++i)
    if (!IsVowelMark(line[i])) plain.append(line[i]);
  UErrorCode status = U_ZERO_ERROR;
  const int32_t room = plain.length() + 1;
  const int32_t length = u_shapeArabic(
      plain.getBuffer(), plain.length(), joined.getBuffer(room), room,
      U_SHAPE_LETTERS_SHAPE | U_SHAPE_TEXT_DIRECTION_LOGICAL | U_SHAPE_DIGITS_EN2AN | U_SHAPE_DIGIT_TYPE_AN, &status);
  joined.releaseBuffer(U_SUCCESS(status) ? length : 0);
  return U_SUCCESS(status) ? joined : plain;
}

icu::UnicodeString Ordered(const icu::UnicodeString& line) {
  const std::unique_ptr<UBiDi, void (*)(UBiDi*)> order(ubidi_open(), &ubidi_close);
  UErrorCode status = U_ZERO_ERROR;
  ubidi_setPara(order.get(), line.getBuffer(), line.length(), UBIDI_RTL, nullptr, &status);
  icu::UnicodeString ordered;
  const int32_t room = line.length() + 1;
  const int32_t length = ubidi_writeReordered(order.get(), ordered.getBuffer(room), room, UBIDI_DO_MIRRORING, &status);
  ordered.releaseBuffer(U_SUCCESS(status) ? length : 0);
  return U_SUCCESS(status) ? ordered : line;
}

}  // namespace

std::string ToVisualOrder(const std::string& text) {
  const icu::UnicodeString whole = icu::UnicodeString::fromUTF8(text);
  icu::UnicodeString result;
  for (int32_t from = 0; from <= whole.length();) {
    const int32_t end = whole.indexOf(u'\n', from);
    const int32_t to = end < 0 ? whole.length() : end;
    if (from > 0) result.append(u'\n');
    result.append(Ordered(Joined(whole.tempSubStringBetween(from, to))));
    from = to + 1;
  }
  std::string utf8;
  return result.toUTF8String(utf8);
}

std::string Reversed(const std::string& text) {
  icu::UnicodeString units = icu::UnicodeString::fromUTF8(text);
  std::string utf8;
  return units.reverse().toUTF8String(utf8);
}

}  // namespace engine
