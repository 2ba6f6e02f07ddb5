#pragma once
#include "engine/render/gpu/Program.h"

namespace engine {

/// What a wide window shows beside the game: calm colours that leave the eye in the middle.
class PaintedSides {
 public:
  /// Fills the window; the game lies at the corner (from the lower left) in the size. All in pixels.
  void Draw(const glm::ivec2& window, const glm::ivec2& corner, const glm::ivec2& size);

 private:
  std::unique_ptr<gpu::Program> _program;
  int _window = -1, _game = -1;
};

}  // namespace engine
