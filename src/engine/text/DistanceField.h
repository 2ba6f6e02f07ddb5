#pragma once
#include "engine/pch.h"

namespace engine {

/// How far each pixel is from the outline of a shape: 128 on it, more inside, less outside.
struct DistanceField {
  glm::ivec2 size{0};
  std::vector<uint8_t> bytes;  // rows from the top

  /// From a picture of twice the size, whose covered pixels are above 127. `reach` is the distance, in pixels of the
  /// field, at which its values end; the picture needs that much room around the shape.
  static DistanceField Of(const glm::ivec2& pictureSize, std::span<const uint8_t> picture, float reach);
};

}  // namespace engine
