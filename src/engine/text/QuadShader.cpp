/*
 * Holds the GLSL sources that draw boxes, pictures, letters, cuts and holes as quads, each
 * instance described by its vertex attributes. The vertex shader places the corners and passes the
 * values on; the fragment shader works out colour and coverage. BOX, PICTURE, GLYPH, CUT and HOLE
 * are defined from outside. GLYPH, BOX and HOLE each declare "away", so no two of these can be on
 * together.
 */
#include "engine/text/QuadShader.h"

namespace engine::sources {

// Needs no corner data: gl_VertexID 0 to 3 gives (-1,-1), (1,-1), (-1,1) and (1,1). For a BOX the
// quad grows beyond halfSize, so share runs a little below 0 and above 1 there. For a HOLE, part
// carries the hole's center and half size instead of a place in the atlas. When nothing would be
// seen, all corners fall on one point and no pixel is filled.
const std::string_view kQuadVertex = R"(
layout(location = 0) in vec4 originRight;
layout(location = 1) in vec4 upCenter;
layout(location = 2) in vec2 halfSize;
layout(location = 3) in vec4 clip;
layout(location = 4) in vec4 part;
layout(location = 5) in vec4 lowerLeft;
layout(location = 6) in vec4 upperLeft;
layout(location = 7) in vec4 upperRight;
layout(location = 8) in vec4 lowerRight;
layout(location = 9) in vec4 edge;
layout(location = 10) in vec4 lengths;
layout(location = 11) in vec3 effects;
uniform mat4 view;
uniform sampler2D atlas;
out vec2 at;        // in the maker's space, from the center
out vec2 atCanvas;
out vec2 atPart;
out vec4 atColor;
flat out vec4 atClip, atHole, atEdge, atLengths;
flat out vec2 atHalf;
flat out vec3 atEffects;

void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
  vec2 reach = halfSize;
#ifdef BOX
  reach += lengths.z + 1.0;  // room for the shadow and the smoothed edge
#endif
  at = corner * reach;
  vec2 share = at / max(halfSize, vec2(1e-4)) * 0.5 + 0.5;
  vec2 own = upCenter.zw + at;
  atCanvas = originRight.xy + originRight.zw * own.x + upCenter.xy * own.y;
  atColor = mix(mix(lowerLeft, lowerRight, share.x), mix(upperLeft, upperRight, share.x), share.y);
  atPart = mix(part.xy, part.zw, share) / vec2(textureSize(atlas, 0));
  atClip = vec4(clip.xy, clip.xy + clip.zw);
  atHole = vec4(part.xy - upCenter.zw, part.zw);
  atHalf = halfSize;
  atEdge = edge;
  atLengths = lengths;
  atEffects = effects;
  gl_Position = view * vec4(atCanvas, 0.0, 1.0);
  // What only takes touches is as large as the screen, and would cost as much as if it were seen.
  float seen = lowerLeft.a + upperLeft.a + upperRight.a + lowerRight.a + edge.a;
  if (seen * effects.x == 0.0) gl_Position = vec4(0.0);
}
)";

// Colours are premultiplied by alpha, so coverage scales all four channels and white is
// vec3(color.a). "pixel" is the size of a screen pixel in the maker's space, which keeps edges one
// pixel wide at any scale. In a letter's field 0.5 is the edge: 0.75 with lengths.x 9 and
// lengths.w 0 gives away = -4.5, inside. For a BOX, lengths holds radius, edge width and softness:
// with a width of 2, away -1 shows the edge and -5 the fill.
const std::string_view kQuadFragment = R"(
uniform sampler2D atlas;
in vec2 at;
in vec2 atCanvas;
in vec2 atPart;
in vec4 atColor;
flat in vec4 atClip, atHole, atEdge, atLengths;
flat in vec2 atHalf;
flat in vec3 atEffects;
out vec4 result;

// Below 0 inside.
float BoxDistance(vec2 point, vec2 halfSize, float radius) {
  radius = min(radius, min(halfSize.x, halfSize.y));
  vec2 over = abs(point) - halfSize + radius;
  return length(max(over, 0.0)) + min(max(over.x, over.y), 0.0) - radius;
}

void main() {
  // Before pixels end: their neighbours need them.
  vec2 dx = dFdx(at), dy = dFdy(at);
  float pixel = max(sqrt(abs(dx.x * dy.y - dx.y * dy.x)), 1e-6);
  if (any(lessThan(atCanvas, atClip.xy)) || any(greaterThan(atCanvas, atClip.zw))) discard;

  float soft = max(atLengths.z, pixel * 0.5);
  vec4 color = vec4(atColor.rgb * atColor.a, atColor.a);
  vec4 edge = vec4(atEdge.rgb * atEdge.a, atEdge.a);
#ifdef PICTURE
  color *= textureLod(atlas, atPart, 0.0);
#endif
#ifdef GLYPH
  float away = (0.5 - textureLod(atlas, atPart, 0.0).r) * 2.0 * atLengths.x - atLengths.w;
  color *= clamp(0.5 - away / (2.0 * soft), 0.0, 1.0);
#endif
#ifdef BOX
  float away = BoxDistance(at, atHalf, atLengths.x);
  if (atLengths.y > 0.0) color = mix(edge, color, clamp(0.5 - (away + atLengths.y) / pixel, 0.0, 1.0));
  color *= atLengths.z > 0.0 ? 1.0 - smoothstep(-soft, soft, away) : clamp(0.5 - away / pixel, 0.0, 1.0);
#endif
#ifdef CUT
  if (all(lessThan(abs(at - atLengths.xy), atLengths.zw))) color *= 1.0 - textureLod(atlas, atPart, 0.0).a;
#endif
#ifdef HOLE
  float away = BoxDistance(at - atHole.xy, atHole.zw, atLengths.x);
  float outside = clamp(0.5 + away / pixel, 0.0, 1.0);
  float ring = outside * (1.0 - smoothstep(0.0, soft * 2.0, away - atLengths.y));
  color = color * outside * (1.0 - ring * edge.a) + edge * ring;
#endif
  color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), atEffects.y);
  color.rgb = mix(color.rgb, vec3(color.a), atEffects.z);
  result = color * atEffects.x;
}
)";

}  // namespace engine::sources
