#pragma once
#include "engine/render/mesh/MeshData.h"

/// The solids that content is modelled from. Smaller or coarser ones get fewer triangles.
namespace engine::shapes {

/// How near the triangles come to a round surface: for what is seen from near, from afar, and on weak devices.
enum class Detail : uint8_t { Near, Full, Low };

/// Centred; `size` is the whole extent.
MeshData Box(const glm::vec3& size, float radius, const Paint& paint, Detail detail);
/// Turned about the Y axis; the profile holds (radius, height) from top to bottom. Corners over 40 degrees stay sharp.
MeshData Lathe(std::span<const glm::vec2> profile, const Paint& paint, Detail detail);
/// From a ball at the origin down to another one at `length` below.
MeshData Capsule(float topRadius, float bottomRadius, float length, const Paint& paint, Detail detail);
MeshData Ball(const glm::vec3& size, const Paint& paint, Detail detail);

struct Bevel {
  float width = 0;  // how far the face lies inside the outline
  float depth = 0;  // how far the edge slopes
  bool round = false;
};
/// A closed outline in the XY plane, pushed out along Z and centred there.
MeshData Extrusion(std::span<const glm::vec2> outline, float depth, const Bevel& bevel, const Paint& face,
                   const Paint& edge, Detail detail);

/// Reads a path of drawings: M L H V C Q Z, absolute and relative. Turns it upright, as drawings grow downwards.
/// Throws what is wrong.
std::vector<glm::vec2> ReadPath(std::string_view path, Detail detail, float scale);

}  // namespace engine::shapes
