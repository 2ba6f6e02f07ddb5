/*
 * Keeps two values together, compares them by both items and writes them as text like "(first,
 * second)".
 */
#pragma once
#include "core/utils/TextFormat.h"

namespace game {

template <class T1, class T2>
struct Pair {
  VALUE(Pair, Item1, Item2)
  T1 Item1{};
  T2 Item2{};

  static constexpr int Length = 2;
  std::string ToString() const { return fmt::format("({}, {})", ToText(Item1), ToText(Item2)); }
  bool operator==(const Pair&) const = default;
};

}  // namespace game
