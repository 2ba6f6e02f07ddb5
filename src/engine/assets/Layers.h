#pragma once
#include "engine/pch.h"

namespace engine {

/// Names of the 32 layers that cameras, rays and contacts select by.
class Layers {
 public:
  /// -1 when there is none of this name.
  static int Find(std::string_view name);
  static std::string_view Name(int layer);
  /// The bits of all named layers; an unknown name counts for nothing.
  static uint32_t Mask(std::initializer_list<std::string_view> names);
  static std::vector<std::string_view> Names();
  /// The layers, as bits, whose colliders this one's may touch.
  static uint32_t Touching(int layer);
};

/// A choice of layers; in assets "Wall|Obstacles", "Everything" or "Nothing".
struct LayerMask {
  uint32_t bits = ~0u;

  bool Has(int layer) const { return bits >> layer & 1; }
  static bool Parse(std::string_view text, LayerMask& mask);
  std::string ToText() const;
  bool operator==(const LayerMask&) const = default;
};

}  // namespace engine
