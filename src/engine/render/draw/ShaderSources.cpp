/*
 * Holds the GLSL for meshes, strips, the sky and flat fills, and reads the property names back out
 * of it. The vertex stages for meshes and strips square their colours; the fragment stages take
 * the root again and multiply by alpha, so both halves have to change together. ShaderLibrary puts
 * the defines that switch the #ifdef parts in front.
 */
#include "engine/render/draw/ShaderSources.h"

namespace engine::sources {

// Must match the C++ SharedView field by field, since the values after a changed one would shift.
// With mat4 and vec4 alone std140 adds no gaps: 2 * 64 + 12 * 16 = 320 bytes.
const std::string_view kShared = R"(
layout(std140) uniform SharedView {
  mat4 viewProjection;
  mat4 toShadow;
  vec4 eye;          // w: 1 for a camera with perspective
  vec4 eyeForward;
  vec4 eyeRight;
  vec4 eyeUp;
  vec4 pixels;       // size, width of an outline, texel of the shadow map
  vec4 toSun;        // w: how dark shadows are
  vec4 sunColor;     // w: 0 when lightmaps hold it already
  vec4 ambientUp, ambientSide, ambientDown;
  vec4 fogColor;     // w: mode, 0 without fog
  vec4 fogRange;     // density, start, end
};
)";

// Bones come as three rows each, so 192 rows hold 64 bones; bone 5 has rows 15 to 17. The weights
// should add up to 1, or the figure shrinks towards its origin. An outline is pushed out in
// pixels: a width of 3 on 1920 pixels is 3 * 2 / 1920 = 0.003 in clip space, times w, because the
// later division by w would otherwise thin it with distance. A vertex colour's alpha says how much
// _Color tints it, while opacity comes from surface.z. DEPTH uses viewProjection too, so that has
// to hold the light's matrix when a shadow map is drawn.
const std::string_view kMeshVertex = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 surface;
uniform vec4 world[3];
uniform vec3 swing;
#ifdef SKINNED
layout(location = 5) in uvec4 bones;
layout(location = 6) in vec4 weights;
uniform vec4 boneRows[192];
#endif
#ifndef DEPTH
uniform vec4 _Color;
uniform float _Sway;
uniform vec4 _UnscaledTime;
out vec3 atWorld;
out vec3 atNormal;
out vec4 atColor;
out vec2 atUv;
out vec2 atSurface;
#ifdef SHADOW
out vec3 atShadow;
#endif
#endif

void main() {
  vec4 place = vec4(position, 1.0);
  vec4 facing = vec4(normal, 0.0);
#ifdef SKINNED
  vec4 rows[3];
  for (int i = 0; i < 3; ++i)
    rows[i] = boneRows[int(bones.x) * 3 + i] * weights.x + boneRows[int(bones.y) * 3 + i] * weights.y +
              boneRows[int(bones.z) * 3 + i] * weights.z + boneRows[int(bones.w) * 3 + i] * weights.w;
  place = vec4(dot(rows[0], place), dot(rows[1], place), dot(rows[2], place), 1.0);
  facing = vec4(dot(rows[0], facing), dot(rows[1], facing), dot(rows[2], facing), 0.0);
#endif
  vec3 at = vec3(dot(world[0], place), dot(world[1], place), dot(world[2], place)) + swing * surface.w;
  vec3 turned = vec3(dot(world[0], facing), dot(world[1], facing), dot(world[2], facing));
#ifdef DEPTH
  gl_Position = viewProjection * vec4(at, 1.0);
#else
  at.x += _Sway * position.y * position.y * sin(_UnscaledTime.x * 1.7 + at.x * 0.9 + at.z);
  vec4 seen = viewProjection * vec4(at, 1.0);
#ifdef OUTLINE
  vec2 outwards = (viewProjection * vec4(normalize(turned), 0.0)).xy * pixels.xy;
  seen.xy += normalize(outwards + 1e-6) * pixels.z * 2.0 / pixels.xy * seen.w;
  // A little behind the figure, where its other parts cover it: a line around all, none in between.
  vec4 behind = viewProjection * vec4(at + eyeForward.xyz * 0.25, 1.0);
  seen.z = behind.z / behind.w * seen.w;
#endif
  gl_Position = seen;
  atWorld = at;
  atNormal = turned;
  atUv = uv;
  atSurface = surface.xy;
  // Light adds up in the squares of the colours.
  vec3 paint = color.rgb * mix(vec3(1.0), _Color.rgb, color.a);
  atColor = vec4(paint * paint, surface.z * _Color.a);
#ifdef SHADOW
  // Off the surface, so that it does not shade itself.
  atShadow = (toShadow * vec4(at + normalize(turned) * 0.035, 1.0)).xyz * 0.5 + 0.5;
#endif
#endif
}
)";

// Builds a quad from gl_VertexID: the low bit picks the side, the next one the end. Vertex 0 is
// from - fromSide with the first two values of corners, vertex 3 is to + toSide with the last two.
const std::string_view kStripVertex = R"(
layout(location = 0) in vec3 from;
layout(location = 1) in vec3 fromSide;
layout(location = 2) in vec3 to;
layout(location = 3) in vec3 toSide;
layout(location = 4) in vec4 fromColor;
layout(location = 5) in vec4 toColor;
layout(location = 6) in vec4 corners;
uniform vec4 _Color;
out vec4 atColor;
out vec2 atUv;

void main() {
  float side = float(gl_VertexID & 1), end = float(gl_VertexID >> 1);
  vec3 at = mix(from, to, end) + mix(fromSide, toSide, end) * (side * 2.0 - 1.0);
  gl_Position = viewProjection * vec4(at, 1.0);
  vec4 paint = mix(fromColor, toColor, end) * _Color;
  atColor = vec4(paint.rgb * paint.rgb, paint.a);
  atUv = vec2(mix(corners.x, corners.z, side), mix(corners.y, corners.w, end));
}
)";

// Texels come multiplied by alpha, so they are divided by it before squaring; 0.004 keeps clear
// ones from dividing by zero. Where the sun only grazes, at a facing of 0, direct is still 0.5 *
// 0.71 * 1.04 = 0.37 and shadows count for about a third. Near the rim of the shadow map light
// fades to full, so its end shows no edge. Squaring glint five times makes a power of 32. Fog mode
// 1 is linear, 2 exponential, 3 exponential with the square: from 10 to 50, a distance of 20 keeps
// (50 - 20) / 40 = 0.75 of the colour.
const std::string_view kLit = R"(
in vec3 atWorld;
in vec3 atNormal;
in vec4 atColor;
in vec2 atUv;
in vec2 atSurface;
out vec4 result;
uniform float _EmissionRange;
uniform vec4 _Wash;
#ifdef TEXTURED
uniform sampler2D _Texture;
#endif
#ifdef LIGHTMAP
uniform sampler2D _Lightmap;
uniform sampler2D _LightmapDirection;
uniform vec4 _LightmapPlace;  // scale and offset
uniform float _LightmapDirected;
#endif
#ifdef SHADOW
in vec3 atShadow;
uniform sampler2DShadow shadowMap;
#endif

float Lightness() {
#ifdef SHADOW
  float t = pixels.w * 1.3;
  float light = texture(shadowMap, atShadow + vec3(-t, -t * 0.4, 0.0)) +
                texture(shadowMap, atShadow + vec3(t * 0.4, -t, 0.0)) +
                texture(shadowMap, atShadow + vec3(t, t * 0.4, 0.0)) +
                texture(shadowMap, atShadow + vec3(-t * 0.4, t, 0.0));
  // The map ends somewhere: what lies beyond is in the sun.
  vec2 rim = smoothstep(0.42, 0.5, abs(atShadow.xy - 0.5));
  float inside = (1.0 - max(rim.x, rim.y)) * step(atShadow.z, 1.0) * toSun.w;
  return mix(1.0, light * 0.25, inside);
#else
  return 1.0;
#endif
}

void main() {
  vec4 albedo = atColor;
#ifdef TEXTURED
  vec4 texel = texture(_Texture, atUv);
  vec3 pigment = texel.rgb / max(texel.a, 0.004);
  albedo *= vec4(pigment * pigment, texel.a);
#endif
  albedo.rgb = mix(albedo.rgb, _Wash.rgb * _Wash.rgb, _Wash.a);
#ifdef OUTLINE
  result = vec4(sqrt(albedo.rgb * 0.06 + vec3(0.004, 0.003, 0.012)), 1.0);
#else
  vec3 normal = normalize(gl_FrontFacing ? atNormal : -atNormal);
  vec3 toEye = eye.w > 0.5 ? normalize(eye.xyz - atWorld) : -eyeForward.xyz;
  float facing = dot(normal, toSun.xyz);
  float sun = Lightness();

  // The sun wraps around soft shapes; its shadows only fall where it would shine.
  float wrapped = facing * 0.5 + 0.5;
  float direct = wrapped * sqrt(wrapped) * 1.04 * mix(1.0, sun, smoothstep(-0.15, 0.25, facing));
  vec3 ambient = normal.y > 0.0 ? mix(ambientSide.rgb, ambientUp.rgb, normal.y)
                                : mix(ambientSide.rgb, ambientDown.rgb, -normal.y);
#ifdef LIGHTMAP
  vec2 atLight = atUv * _LightmapPlace.xy + _LightmapPlace.zw;
  vec4 painted = texture(_Lightmap, atLight);
  ambient = painted.rgb * painted.rgb * 2.0;
  if (_LightmapDirected > 0.5) {
    vec4 from = texture(_LightmapDirection, atLight);
    ambient *= mix(1.0, max(dot(normal, normalize(from.xyz * 2.0 - 1.0)), 0.0), from.w);
  }
  direct *= sunColor.w;
#endif
  vec3 color = albedo.rgb * (ambient + sunColor.rgb * direct);

  float rim = 1.0 - max(dot(normal, toEye), 0.0);
  rim = rim * rim * rim * smoothstep(-0.4, 0.8, normal.y);
  color += (albedo.rgb * 0.75 + 0.10) * rim * vec3(0.68, 0.81, 1.03);

  // Metal mirrors a bright sky over a dark ground.
  vec3 mirrored = reflect(-toEye, normal);
  float metal = smoothstep(0.55, 1.0, atSurface.x);
  color = mix(color, color * (0.62 + 0.75 * smoothstep(-0.25, 0.45, mirrored.y)), metal);
  float glint = max(dot(normal, normalize(toSun.xyz + toEye)), 0.0);
  glint *= glint; glint *= glint; glint *= glint; glint *= glint; glint *= glint;
  color += glint * atSurface.x * 0.75 * sun;

  color += albedo.rgb * atSurface.y * 1.5;
  color = mix(color, vec3(1.0), _EmissionRange * 0.75);

  if (fogColor.w > 0.5) {
    float distance = dot(atWorld - eye.xyz, eyeForward.xyz);
    float thin = (fogRange.z - distance) / max(fogRange.z - fogRange.y, 1e-4);
    if (fogColor.w > 1.5) {
      float depth = fogRange.x * distance;
      thin = exp(fogColor.w > 2.5 ? -depth * depth : -depth);
    }
    color = mix(fogColor.rgb, color, clamp(thin, 0.0, 1.0));
  }
  result = vec4(sqrt(color) * albedo.a, albedo.a);
#endif
}
)";

// The wash is multiplied by color.a to stay in step with colours that hold their alpha already:
// full red over an alpha of 0.5 gives (0.5, 0, 0, 0.5), and clear pixels stay clear.
const std::string_view kPlain = R"(
in vec4 atColor;
in vec2 atUv;
out vec4 result;
uniform vec4 _Wash;
uniform sampler2D _Texture;

void main() {
  vec4 color = vec4(sqrt(atColor.rgb) * atColor.a, atColor.a) * texture(_Texture, atUv);
  result = vec4(mix(color.rgb, _Wash.rgb * color.a, _Wash.a), color.a);
}
)";

// One triangle with corners at -1 and 3 covers the screen without a seam, and at runs from 0 to 1
// over the visible part. A z equal to w puts the sky at the farthest depth.
const std::string_view kSkyVertex = R"(
out vec2 at;
void main() {
  vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
  at = corner * 0.5 + 0.5;
  gl_Position = vec4(corner, 1.0, 1.0);
}
)";

// Works by place on the screen, not by direction, so the sky stays still when the camera turns.
// The ratio of the sides stretches x to keep the glow round.
const std::string_view kSky = R"(
in vec2 at;
out vec4 result;
uniform vec4 _Top;
uniform vec4 _Middle;
uniform vec4 _Bottom;
uniform vec4 _Glow;  // w: how strong the sun shines through
void main() {
  vec3 color = mix(_Bottom.rgb, _Middle.rgb, smoothstep(0.15, 0.52, at.y));
  color = mix(color, _Top.rgb, smoothstep(0.45, 1.0, at.y));
  vec2 fromSun = (at - vec2(0.22, 0.83)) * vec2(pixels.x / pixels.y, 1.0);
  color += _Glow.rgb * _Glow.a * exp(-dot(fromSun, fromSun) * 18.0);
  result = vec4(color, 1.0);
}
)";

// The same triangle as for the sky, but at the middle of clip depth and with no outputs: fragment
// shaders have gl_FragCoord to go by.
const std::string_view kFlatVertex = R"(
void main() {
  gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0);
}
)";

// Lists the properties of all variants, as #ifdef is not looked at. Names used by several sources,
// such as _Color and _Wash, come more than once. The views point into the literals above and so
// stay valid.
std::vector<std::string_view> Properties() {
  constexpr std::string_view kBegin = "uniform ";
  std::vector<std::string_view> names;
  for (const std::string_view source : {kMeshVertex, kStripVertex, kLit, kPlain, kSkyVertex, kSky})
    for (size_t at = source.find(kBegin); at != source.npos; at = source.find(kBegin, at + 1)) {
      // Takes "uniform float _Sway;" up to the semicolon and keeps what follows the last space,
      // "_Sway". Each uniform therefore needs its own declaration: of several names after one
      // type, the last alone would be found.
      const std::string_view line = source.substr(at, source.find(';', at) - at);
      if (const std::string_view name = line.substr(line.rfind(' ') + 1); name.starts_with('_')) names.push_back(name);
    }
  return names;
}

}  // namespace engine::sources
