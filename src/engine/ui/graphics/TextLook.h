#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Color.h"

namespace engine {

/// A line around letters, as wide as this part of their size, at most 0.15.
struct TextOutline {
  VALUE(TextOutline, width, color)
  float width = 0;
  Color color{0.16f, 0.09f, 0.31f};
  bool operator==(const TextOutline&) const = default;
};

/// A soft dark twin behind letters; lengths are parts of their size.
struct TextShadow {
  VALUE(TextShadow, color, offset, soft)
  Color color{0, 0, 0, 0};
  glm::vec2 offset{0, -0.08f};
  float soft = 0.04f;
  bool operator==(const TextShadow&) const = default;
};

/// Colours between which each letter fades, from its upper edge in the line to its lower one. Mixed with the text's
/// own.
struct TextGradient {
  VALUE(TextGradient, topLeft, topRight, bottomLeft, bottomRight)
  Color topLeft, topRight, bottomLeft, bottomRight;
  bool operator==(const TextGradient&) const = default;
};

/// One gradient for many texts.
class GradientPreset : public Asset {
  FIELDS(GradientPreset, Asset, _gradient)
 public:
  const TextGradient& Gradient() const { return _gradient; }

 private:
  TextGradient _gradient;
};

}  // namespace engine
