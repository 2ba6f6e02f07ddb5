#pragma once
#include "core/utils/Decimal.h"

// How values read in logs, analytics and preferences: the same in every language, with a point and without grouping.
// What shows a number on the screen writes it as the player's language does.
namespace game {

/// "True" or "False".
template <std::same_as<bool> T>  // and no pointer
std::string ToText(T value) {
  return value ? "True" : "False";
}
template <std::integral T>
  requires(!std::is_same_v<T, bool>)
std::string ToText(T value) {
  return fmt::format_int(value).str();
}
/// As many digits as the value needs: "0.1", "1500", "1E+20".
std::string ToText(float value);
std::string ToText(double value);
inline std::string ToText(std::string_view value) { return std::string(value); }
/// An enumeration's name, or its number when it has none.
template <class T>
  requires std::is_enum_v<T>
std::string ToText(T value) {
  for (const EnumEntry& entry : EnumEntries(value))
    if (entry.value == int64_t(value)) return std::string(entry.name);
  return ToText(int64_t(value));
}
/// "(1, 2, 3)"
template <int N>
std::string ToText(const glm::vec<N, float>& value) {
  std::string text;
  for (int i = 0; i < N; ++i) text += (i ? ", " : "(") + ToText(value[i]);
  return text + ")";
}
/// "(x, y, z, w)"
inline std::string ToText(const glm::quat& value) { return ToText(glm::vec4(value.x, value.y, value.z, value.w)); }
template <class T>
  requires requires(const T& value) { value.ToString(); } || HasTextForm<T>
std::string ToText(const T& value) {
  if constexpr (requires { value.ToString(); })
    return value.ToString();
  else
    return value.ToText();
}

/// By a pattern: "F2" (two decimals), "N0" (the same with groups of three, "1,234"), or the digits drawn: "00", "0.00",
/// "#,##0.##". An empty pattern gives `ToText`. Halves are rounded away from 0.
std::string FormatNumber(const Decimal& value, std::string_view pattern);
std::string FormatNumber(float value, std::string_view pattern);
std::string FormatNumber(double value, std::string_view pattern);

/// Puts the texts into their places "{0}", "{1}"; doubled braces stand for single ones. A place without a text stays
/// as it is: formats come from translators.
std::string FillPlaces(std::string_view format, std::span<const std::string> texts);
template <class... A>
std::string FormatText(std::string_view format, const A&... values) {
  const std::array<std::string, sizeof...(A)> texts{ToText(values)...};
  return FillPlaces(format, texts);
}

}  // namespace game
