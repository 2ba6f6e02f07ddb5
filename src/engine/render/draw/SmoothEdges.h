#pragma once
#include "engine/render/gpu/Program.h"
#include "engine/render/gpu/Target.h"

namespace engine {

/// Smooths the edges of a finished picture: where neighbours differ much, it mixes them along the edge. A quarter
/// of what several samples for each pixel cost where the processor draws.
class SmoothEdges {
 public:
  /// Into another target of the same size.
  void Draw(const gpu::Target& from, const gpu::Target& to);

 private:
  std::unique_ptr<gpu::Program> _program;
};

}  // namespace engine
