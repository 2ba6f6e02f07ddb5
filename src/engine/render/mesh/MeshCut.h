#pragma once
#include "engine/maths/Plane.h"
#include "engine/render/mesh/MeshData.h"

namespace engine {

/// Where a cut ran around one closed part of a mesh.
struct CutEdge {
  std::vector<glm::vec3> points;     // in the space of the mesh
  std::vector<BoneWeights> weights;  // of the points, or empty
};

/// A mesh in two, with closed faces. When the plane missed it, one side is empty and there are no edges.
struct MeshCut {
  MeshData below, above;  // behind the plane, and before it
  std::vector<CutEdge> edges;
};

/// Cuts along a plane. A skinned mesh is cut as its bones hold it: they lead from the space of the mesh into that of
/// the plane. `inside` is what the new faces look like. Touches nothing but what it is given, so any thread may do it.
MeshCut CutMesh(const MeshData& mesh, const Plane& plane, const Paint& inside, std::span<const glm::mat4> bones = {});

}  // namespace engine
