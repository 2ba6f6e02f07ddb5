#pragma once
#include <chrono>

#include "core/Engine.h"
#include "engine/render/Renderer.h"
#include "engine/render/mesh/MeshCut.h"

namespace engine {
class Body;
}

namespace game {

/// One mesh on its way through the cut.
struct MeshSlice {
  const SceneObject* object = nullptr;
  MeshData mesh;  // a copy: the cut runs on another thread
  Plane plane;    // as the mesh sees it
  std::vector<glm::mat4> bones;
  MeshCut cut;
};

/// All that a cut needs to know, taken before it begins.
struct SliceData {
  Plane plane;  // in the world
  Paint inside;
  std::vector<MeshSlice> meshes;                 // that the plane may go through
  std::map<const SceneObject*, bool> areBefore;  // the plane, of all others
  std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
  std::chrono::steady_clock::duration duration{};
};

/// The two sides of one mesh that was cut.
struct SlicedMesh {
  std::vector<CutEdge> edges;
  std::array<Ref<Renderer>, 2> renderers;  // behind the plane, and before it
  std::array<glm::vec3, 2> normals;        // of the new faces, as the renderers' objects see them
};

struct SliceResult {
  bool isSliced = false;
  std::array<Ref<SceneObject>, 2> halves;
  std::array<Ref<Body>, 2> bodies;  // one of each half, to push it
  std::vector<SlicedMesh> meshes;
};

}  // namespace game
