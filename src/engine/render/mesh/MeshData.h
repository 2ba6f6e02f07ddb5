#pragma once
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"

namespace engine {

/// How a surface looks.
struct Paint {
  VALUE(Paint, color, gloss, glow, tint)
  Color color;
  float gloss = 0.15f;
  float glow = 0;  // light of its own
  float tint = 0;  // how far the material's colour tells on it: 1 for a team's shirt, 0 for a face
  bool operator==(const Paint&) const = default;
};

/// Takes the material's colour; what has no paint of its own looks so.
inline constexpr Paint kPlainPaint{Color(), 0.15f, 0, 1};

struct Vertex {
  glm::vec3 position{0};
  glm::vec3 normal{0, 0, 1};
  glm::vec2 uv{0};
  Paint paint = kPlainPaint;
  float looseness = 0;  // how far it lags behind the rest: 1 at the end of a scarf
};

/// The bones that move a vertex; the weights sum up to one.
struct BoneWeights {
  std::array<uint8_t, 4> bones{};
  std::array<float, 4> weights{};
};

/// Triangles in memory. Seen from outside, their corners run clockwise.
struct MeshData {
  std::vector<Vertex> vertices;
  std::vector<std::vector<uint32_t>> slots;  // corners, by the material that draws them
  std::vector<BoneWeights> weights;          // for all vertices, or empty

  void Add(const MeshData& other, const glm::mat4& place = glm::mat4(1));
  /// Turns triangles that face against their normals: no recipe can get them wrong.
  void FaceOutwards();
  Bounds Box() const;
  /// The middle of its loose ends; none when all is stiff.
  std::optional<glm::vec3> LooseEnd() const;
  size_t TriangleCount() const;
};

}  // namespace engine
