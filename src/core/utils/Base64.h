#pragma once
#include "core/Engine.h"

namespace game {

struct Base64 {
  using Bytes = std::vector<unsigned char>;

  static std::string Encode(const Bytes& bytes);
  /// None for what is no Base64.
  static std::optional<Bytes> Decode(const std::string& text);
};

}  // namespace game
