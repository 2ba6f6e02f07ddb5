#pragma once
#include "engine/pch.h"

namespace engine::gpu {

/// Memory of the GPU that is drawn into: colours and depths, only colours, or only the depths that a shadow needs.
class Target {
 public:
  enum class Kind : uint8_t { Color, Flat, Shadow };

  Target(const glm::ivec2& size, Kind kind, int samples = 0);
  ~Target();
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  const glm::ivec2& Size() const { return _size; }
  int Samples() const { return _samples; }
  void Use() const;
  /// Into another one of the same size; what is in this one is lost.
  void CopyTo(const Target& other) const;
  /// Into the window, whose size and lower left corner of the place are in pixels.
  void Show(const glm::ivec2& corner, const glm::ivec2& size) const;
  /// Four bytes a pixel, rows from the bottom.
  void Read(std::vector<uint8_t>& rgba) const;
  /// A shadow's depths, compared by the sampler, or the colours of a picture without samples.
  void BindTexture(int unit) const;

  /// The window, of this size.
  static void UseWindow(const glm::ivec2& size);

 private:
  void MakeTexture(uint32_t format);

  glm::ivec2 _size;
  int _samples;
  uint32_t _frame = 0, _color = 0, _depth = 0, _texture = 0;
};

}  // namespace engine::gpu
