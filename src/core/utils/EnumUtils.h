#pragma once
#include <cstdint>

namespace game {

struct EnumUtils {
  /// Whether the values share a bit.
  template <class T>
  static constexpr bool ContainsFlag(T value, T flag) {
    return (int32_t(value) & int32_t(flag)) != 0;
  }
};

}  // namespace game
