#pragma once
#include "engine/pch.h"

namespace engine {

/// Pixels in memory, row by row from the top; colours are multiplied by their opacity.
struct Pixels {
  glm::ivec2 size{0};
  std::vector<uint8_t> rgba;

  /// Reads a ".png", or draws an ".svg" at the size; its own size when that is zero. Throws when it cannot.
  static Pixels Read(const std::filesystem::path& file, const glm::ivec2& size = {0, 0});
  /// Half as large, each pixel the mean of four.
  Pixels Halved() const;
  /// Of a ".png", without unpacking it. Throws when the file is none or ends too early.
  static glm::ivec2 SizeOfPng(const std::filesystem::path& file);
  /// Without opacity. Quick rather than small; throws when the file cannot be written.
  void WritePng(const std::filesystem::path& file) const;
};

}  // namespace engine
