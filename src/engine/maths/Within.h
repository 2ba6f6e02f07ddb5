#pragma once
#include "engine/pch.h"

namespace engine {

/// A number of an asset that can only be between two others, both included. Whoever writes another one is told so, with
/// its place; the nearest that can be stands in for it. Code may set what it likes.
template <auto Least, auto Most>
struct Within {
  using WrittenAs = decltype(Least);
  static_assert(std::is_same_v<WrittenAs, std::remove_cv_t<decltype(Most)>> && Least < Most);

  constexpr Within(WrittenAs number = Least) : value(number) {}
  constexpr operator const WrittenAs&() const { return value; }
  void OnRead() {
    const WrittenAs found = std::exchange(value, std::clamp(value, Least, Most));
    if (found != value)
      throw std::out_of_range(fmt::format("expected a number from {} to {}, found {}", Least, Most, found));
  }

  WrittenAs value;
};

}  // namespace engine
