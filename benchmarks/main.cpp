/*
 * Starts SDL with an OpenGL ES 3 context and then the engine's modules, and only after that runs
 * the benchmarks; without a context it ends with 1.
 */
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include "engine/Modules.h"

namespace {

/// With a GPU, in software when there is no other.
bool StartDrawing() {
  // The 0 leaves a driver that the environment already names in place.
  SDL_setenv("SDL_VIDEODRIVER", "offscreen", 0);
  SDL_Init(SDL_INIT_VIDEO);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  return SDL_GL_CreateContext(SDL_CreateWindow("", 0, 0, 64, 64, SDL_WINDOW_OPENGL)) != nullptr;
}

}  // namespace

int main(int argc, char** argv) {
  benchmark::Initialize(&argc, argv);
  if (!StartDrawing()) {
    SDL_Log("Nothing can be drawn: %s", SDL_GetError());
    return 1;
  }
  engine::modules::Start();
  benchmark::RunSpecifiedBenchmarks();
}
