/*
 * Joins, straightens and measures meshes held in memory. Add() appends another mesh, moved by a
 * matrix, and keeps corners in step with vertices; the other methods measure the result or turn
 * its triangles round.
 */
#include "engine/render/mesh/MeshData.h"

namespace engine {

void MeshData::Add(const MeshData& other, const glm::mat4& place) {
  const size_t first = vertices.size();
  vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
  if (place != glm::mat4(1)) {
    // The inverse transpose keeps normals upright on their surface under uneven scales, where the
    // plain matrix would tilt them.
    const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
    for (size_t i = first; i < vertices.size(); ++i) {
      vertices[i].position = place * glm::vec4(vertices[i].position, 1);
      vertices[i].normal = glm::normalize(turn * vertices[i].normal);
    }
  }
  if (slots.size() < other.slots.size()) slots.resize(other.slots.size());
  const bool isMirrored = glm::determinant(glm::mat3(place)) < 0;
  for (size_t slot = 0; slot < other.slots.size(); ++slot) {
    const size_t from = slots[slot].size();
    slots[slot].insert(slots[slot].end(), other.slots[slot].begin(), other.slots[slot].end());
    const std::span<uint32_t> corners = std::span(slots[slot]).subspan(from);
    // With 10 vertices here before, the other's corner 2 becomes 12.
    for (uint32_t& corner : corners) corner += uint32_t(first);
    // Mirroring turns a triangle's face inwards; swapping two corners turns it back. Corners that
    // were here before are not touched.
    for (size_t i = 0; isMirrored && i + 2 < corners.size(); i += 3) std::swap(corners[i + 1], corners[i + 2]);
  }
}

void MeshData::FaceOutwards() {
  for (auto& corners : slots)
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
      const Vertex &a = vertices[corners[i]], &b = vertices[corners[i + 1]], &c = vertices[corners[i + 2]];
      const glm::vec3 faces = glm::cross(b.position - a.position, c.position - a.position);
      // The cross product must point the way of the three normals, so these have to be set before.
      if (glm::dot(faces, a.normal + b.normal + c.normal) < 0) std::swap(corners[i + 1], corners[i + 2]);
    }
}

Bounds MeshData::Box() const {
  Bounds box = Bounds::Nothing();
  for (const Vertex& vertex : vertices) box.Add(vertex.position);
  return vertices.empty() ? Bounds{} : box;
}

std::optional<glm::vec3> MeshData::LooseEnd() const {
  glm::vec3 sum(0);
  float weight = 0;
  for (const Vertex& vertex : vertices) {
    // An average weighted by looseness: 1 at height -2 and 0.5 at -1 give -2.5 / 1.5, about -1.67.
    sum += vertex.position * vertex.looseness;
    weight += vertex.looseness;
  }
  return weight > 0 ? std::optional(sum / weight) : std::nullopt;
}

size_t MeshData::TriangleCount() const {
  size_t corners = 0;
  for (const auto& slot : slots) corners += slot.size();
  return corners / 3;
}

}  // namespace engine
