/*
 * Paints a brick wall with one triangle over the whole window, the game's place included, so the
 * game's picture has to be drawn after it. The program is made when there are sides to fill for
 * the first time. The window becomes the target in any case, even if the game fills it and nothing
 * is painted.
 */
#include "engine/render/draw/PaintedSides.h"

#include "engine/render/draw/ShaderSources.h"
#include "engine/render/gpu/State.h"
#include "engine/render/gpu/Target.h"

namespace engine {
namespace {

// Measures are parts of the window's height, so the wall looks alike at all sizes: at 1000 pixels
// a brick is 160 by 83. The shadow leaves 0.45 of the colour at the game's edge and about 0.96 a
// tenth of the height away.
constexpr std::string_view kFragment = R"(
uniform vec2 window;
uniform vec4 game;  // corner and size
out vec4 result;

void main() {
  vec2 at = gl_FragCoord.xy;
  vec3 color = mix(vec3(0.106, 0.129, 0.282), vec3(0.188, 0.247, 0.486), at.y / window.y);
  // A wall of large bricks, hardly there.
  vec2 brick = at / (window.y * vec2(0.16, 0.083));
  float row = floor(brick.y);
  brick.x += 0.5 * mod(row, 2.0);
  vec2 inside = abs(fract(brick) - 0.5);
  float joint = max(smoothstep(0.46, 0.49, inside.x), smoothstep(0.43, 0.48, inside.y));
  float shade = fract(sin(dot(floor(brick), vec2(12.9, 78.2))) * 437.5);
  color *= 1.0 + 0.10 * (shade - 0.5) - 0.14 * joint;
  // The game throws a soft shadow.
  vec2 away = max(max(game.xy - at, at - game.xy - game.zw), 0.0) / window.y;
  color *= 1.0 - 0.55 * exp(-length(away) * 26.0);
  result = vec4(color, 1.0);
}
)";

}  // namespace

void PaintedSides::Draw(const glm::ivec2& window, const glm::ivec2& corner, const glm::ivec2& size) {
  gpu::Target::UseWindow(window);
  if (size == window) return;
  if (!_program) {
    _program = std::make_unique<gpu::Program>("sides", sources::kFlatVertex, kFragment);
    _window = _program->Find("window");
    _game = _program->Find("game");
  }
  gpu::State{.faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}.Use();
  _program->Use();
  gpu::Program::Set(_window, glm::vec2(window));
  gpu::Program::Set(_game, glm::vec4(corner, size));
  gpu::FillViewport();
}

}  // namespace engine
