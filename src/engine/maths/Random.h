#pragma once
#include "engine/pch.h"

namespace engine {

/// The one source of chance in the game; the same seed gives the same game again. `Frame::Start` seeds it.
class Random {
 public:
  static void Seed(uint64_t seed);

  /// A whole number in [from, to); `from` when there is none.
  static int Range(int from, int to);
  /// Both ends may come.
  static float Range(float from, float to);
  static double Range(double from, double to);
  static glm::vec2 InDisc();
  static glm::vec3 InSphere();
  template <class List>
  static auto& Element(List& list) {
    if (std::size(list) == 0) throw std::out_of_range("an empty list has no random element");
    return list[size_t(Range(0, int(std::size(list))))];
  }
};

}  // namespace engine
