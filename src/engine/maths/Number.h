#pragma once
#include <charconv>

#include "engine/pch.h"

namespace engine {

/// The number that the whole text is; none when anything else stands in it, or when T cannot hold it.
template <class T>
std::optional<T> ToNumber(std::string_view text) {
  T number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}  // namespace engine
