/*
 * Blends each pixel along the edge that runs through it, in one pass over the viewport. The shader
 * weighs the brightness of the four diagonal neighbours, takes the edge's direction from them and
 * mixes samples on both sides. `Draw` links the program when first called and keeps it. `from` is
 * read as a texture while `to` is drawn into, so they must differ, and `from` must have been made
 * without samples.
 */
#include "engine/render/draw/SmoothEdges.h"

#include "engine/render/draw/ShaderSources.h"
#include "engine/render/gpu/State.h"

namespace engine {
namespace {

// Light pixels below (a = b = 1) and dark ones above (c = d = 0) give along = (-2, 0). Divided by
// 0 + 2 / 32 that is -32, clamped to -8 pixels: `far` reaches 4 pixels to either side, `near`
// about 1.3.
constexpr std::string_view kFragment = R"(
uniform sampler2D picture;
out vec4 result;

float Light(ivec2 at) { return dot(texelFetch(picture, at, 0).rgb, vec3(0.3, 0.59, 0.11)); }

void main() {
  ivec2 size = textureSize(picture, 0), at = ivec2(gl_FragCoord.xy);
  ivec2 low = max(at - 1, ivec2(0)), high = min(at + 1, size - 1);
  float a = Light(low), b = Light(ivec2(high.x, low.y)), c = Light(ivec2(low.x, high.y)), d = Light(high);
  // Across the edge the light changes most; along it lie the pixels that belong together.
  vec2 along = vec2((c + d) - (a + b), (a + c) - (b + d));
  along /= min(abs(along.x), abs(along.y)) + max((a + b + c + d) / 32.0, 0.008);
  along = clamp(along, -8.0, 8.0) / vec2(size);
  vec2 here = gl_FragCoord.xy / vec2(size);
  // Far along the edge is smoother, unless that is beyond its end.
  vec4 near = 0.5 * (texture(picture, here - along * 0.1667) + texture(picture, here + along * 0.1667));
  vec4 far = 0.5 * near + 0.25 * (texture(picture, here - along * 0.5) + texture(picture, here + along * 0.5));
  float light = dot(far.rgb, vec3(0.3, 0.59, 0.11));
  result = light < min(min(a, b), min(c, d)) || light > max(max(a, b), max(c, d)) ? near : far;
}
)";

}  // namespace

void SmoothEdges::Draw(const gpu::Target& from, const gpu::Target& to) {
  if (!_program) _program = std::make_unique<gpu::Program>("edges", sources::kFlatVertex, kFragment);
  to.Use();
  gpu::State{.faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}.Use();
  from.BindTexture(0);
  _program->Use();
  gpu::FillViewport();
}

}  // namespace engine
