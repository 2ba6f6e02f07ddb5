#pragma once
#include "engine/render/gpu/VertexBuffer.h"
#include "engine/render/mesh/MeshData.h"

namespace engine {

/// The triangles of a mesh in the form that shaders read.
class MeshOnGpu {
 public:
  struct Range {
    size_t first = 0, count = 0;
  };

  explicit MeshOnGpu(const MeshData& data);

  /// The same triangles in other places, for meshes that change often.
  void Move(const MeshData& data);

  const gpu::VertexBuffer& Buffer() const { return _buffer; }
  /// The part of each material.
  const std::vector<Range>& Ranges() const { return _ranges; }

 private:
  void Pack(const MeshData& data);

  gpu::VertexBuffer _buffer;
  std::vector<Range> _ranges;
  std::vector<std::byte> _packed;  // keeps its room for the next move
};

}  // namespace engine
