#pragma once
#include "engine/render/mesh/MeshData.h"

/// What a closed mesh holds; an open one gives another figure for each point that one measures from.
inline float Volume(const engine::MeshData& mesh, const glm::vec3& from = glm::vec3(0)) {
  float volume = 0;
  for (const auto& corners : mesh.slots)
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
      const glm::vec3 a = mesh.vertices[corners[i]].position - from, b = mesh.vertices[corners[i + 1]].position - from,
                      c = mesh.vertices[corners[i + 2]].position - from;
      volume += glm::dot(a, glm::cross(b, c)) / 6;
    }
  return volume;
}
