#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// Distances inwards from the four sides of a rectangle; in assets [left, bottom, right, top].
struct Insets {
  VALUE(Insets, left, bottom, right, top)
  float left = 0, bottom = 0, right = 0, top = 0;

  glm::vec2 Low() const { return {left, bottom}; }
  glm::vec2 High() const { return {right, top}; }
  glm::vec2 Sum() const { return Low() + High(); }
  bool operator==(const Insets&) const = default;
};

/// Where something smaller stands in something larger.
enum class Alignment : uint8_t {
  TopLeft,
  Top,
  TopRight,
  Left,
  Center,
  Right,
  BottomLeft,
  Bottom,
  BottomRight,
};
ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
/// For languages that are read from right to left.
inline Alignment Mirrored(Alignment alignment) {
  const int column = int(alignment) % 3;
  return Alignment(int(alignment) - column + 2 - column);
}
/// (0, 0) for the lower left, (1, 1) for the upper right.
inline glm::vec2 ShareOf(Alignment alignment) {
  return {float(int(alignment) % 3) / 2, 1 - float(int(alignment) / 3) / 2};
}

}  // namespace engine
