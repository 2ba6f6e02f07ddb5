#pragma once
#include "core/Engine.h"

namespace game {

// How values read in logs, analytics, preferences and number texts, whatever the player's language.

/// "True" or "False".
std::string ToText(bool value);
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
template <class T>
  requires requires(const T& value) { value.ToString(); }
std::string ToText(const T& value) {
  return value.ToString();
}

}  // namespace game
