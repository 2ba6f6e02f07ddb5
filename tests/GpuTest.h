#pragma once
#include <SDL2/SDL.h>

#include "engine/render/Picture.h"
#include "tests/Fixture.h"

/// What draws, even letters, needs it. In software when there is no other.
inline void StartGpu() {
  static const bool isReady = [] {
    SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    return SDL_GL_CreateContext(SDL_CreateWindow("tests", 0, 0, 64, 64, SDL_WINDOW_OPENGL)) != nullptr;
  }();
  if (!isReady) throw std::runtime_error(SDL_GetError());
}

/// With a GPU and the game's own content.
class GpuTest : public EngineTest {
 protected:
  GpuTest() {
    StartGpu();
    engine::Assets::SetFolders({"assets", "gallery"});
    engine::SetQuality(engine::Quality::Cheap);
    engine::Picture::SetSize({90, 160});
  }
  ~GpuTest() override {
    engine::Frame::Clear();
    engine::Assets::SetFolders({});
    engine::Picture::Clear();
  }

  static engine::Pixels Draw() {
    engine::Picture::Draw();
    return engine::Picture::Read();
  }
  /// From (0, 0) at the lower left to (1, 1).
  static glm::ivec3 ColorAt(const engine::Pixels& pixels, const glm::vec2& point) {
    const glm::ivec2 at = glm::clamp(glm::ivec2(point * glm::vec2(pixels.size)), glm::ivec2(0), pixels.size - 1);
    const uint8_t* color = &pixels.rgba[(size_t(pixels.size.y - 1 - at.y) * size_t(pixels.size.x) + size_t(at.x)) * 4];
    return {color[0], color[1], color[2]};
  }
};
