#pragma once
#include "engine/maths/Insets.h"

namespace engine {

/// What a drawing (".svg") tells before it is drawn.
struct Drawing {
  glm::ivec2 size{0};   // in pixels, by its `width` and `height`
  bool isSoft = false;  // by `data-soft`: drawn once, in its own size, however large it is seen
  Insets border;        // by its own attribute `data-border`: "left bottom right top"

  /// Throws, with the line, whatever the library that draws would silently leave out or get wrong: other elements and
  /// attributes than shapes and gradients need, gradients without percentages, colours by name.
  static Drawing Read(std::string_view text);
};

}  // namespace engine
