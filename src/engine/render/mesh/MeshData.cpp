#include "engine/render/mesh/MeshData.h"

namespace engine {

void MeshData::Add(const MeshData& other, const glm::mat4& place) {
  const auto first = uint32_t(vertices.size());
  const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(place)));
  for (Vertex vertex : other.vertices) {
    vertex.position = place * glm::vec4(vertex.position, 1);
    vertex.normal = glm::normalize(turn * vertex.normal);
    vertices.push_back(vertex);
  }
  if (slots.size() < other.slots.size()) slots.resize(other.slots.size());
  const bool isMirrored = glm::determinant(glm::mat3(place)) < 0;
  for (size_t slot = 0; slot < other.slots.size(); ++slot) {
    const auto& corners = other.slots[slot];
    for (size_t i = 0; i + 2 < corners.size(); i += 3)
      for (const size_t corner : {i, i + (isMirrored ? 2 : 1), i + (isMirrored ? 1 : 2)})
        slots[slot].push_back(first + corners[corner]);
  }
}

void MeshData::FaceOutwards() {
  for (auto& corners : slots)
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
      const Vertex &a = vertices[corners[i]], &b = vertices[corners[i + 1]], &c = vertices[corners[i + 2]];
      const glm::vec3 faces = glm::cross(b.position - a.position, c.position - a.position);
      if (glm::dot(faces, a.normal + b.normal + c.normal) < 0) std::swap(corners[i + 1], corners[i + 2]);
    }
}

Bounds MeshData::Box() const {
  Bounds box = Bounds::Nothing();
  for (const Vertex& vertex : vertices) box.Add(vertex.position);
  return vertices.empty() ? Bounds{} : box;
}

size_t MeshData::TriangleCount() const {
  size_t corners = 0;
  for (const auto& slot : slots) corners += slot.size();
  return corners / 3;
}

}  // namespace engine
