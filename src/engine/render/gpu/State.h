#pragma once
#include "engine/pch.h"

namespace engine::gpu {

/// How what is drawn meets what is there. Colours come multiplied by their opacity.
enum class Mixing : uint8_t { Replace, Over, Add };
enum class Faces : uint8_t { Front, Back, Both };

struct State {
  Mixing mixing = Mixing::Replace;
  Faces faces = Faces::Front;
  bool testsDepth = true;
  bool writesDepth = true;
  bool writesColor = true;

  bool operator==(const State&) const = default;
  /// Everything that others may have changed too.
  void Use() const;
};

void ClearColor(const glm::vec4& color);
void ClearDepth();
/// Waits until all is drawn; for measurements.
void Finish();
/// Of the card, or what draws in its place.
std::string DeviceName();
/// There is no card: the processor draws.
bool IsProcessor();
/// Where drawing and clearing reach, from the lower left.
void SetViewport(const glm::ivec2& corner, const glm::ivec2& size);
/// One triangle over all of it; the shader in use places its corners by gl_VertexID.
void FillViewport();

/// Values that all programs share while a camera draws: their uniform block.
class SharedValues {
 public:
  ~SharedValues();
  void Set(std::span<const std::byte> data);

 private:
  uint32_t _buffer = 0;
};

}  // namespace engine::gpu
