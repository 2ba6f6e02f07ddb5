#pragma once
#include "engine/pch.h"

namespace engine {

/// A letter as the distances of its pixels to its edge: sharp in every size, and with room for outlines.
struct DistanceField {
  /// `coverage` holds the letter's rows, `pitch` bytes apart. The field is larger by `reach` pixels on each side; 128
  /// is the edge, 255 lies `reach` pixels inside and 0 as far outside.
  static std::vector<uint8_t> Of(const uint8_t* coverage, const glm::ivec2& size, int pitch, int reach);
};

}  // namespace engine
