#pragma once
#include "engine/pch.h"

namespace engine::gpu {

/// What a shader reads at one location.
enum class Attribute : uint8_t {
  Float,
  Float2,
  Float3,
  Float4,
  Bytes,    // four of them, read as 0 to 1
  Indices,  // four bytes, read as whole numbers
  Normal,   // three signed numbers of 10 bits, see `PackNormal`
};

uint32_t PackNormal(const glm::vec3& normal);
/// Rounded to 8 bits a channel.
uint32_t PackColor(const glm::vec4& color);

/// Vertices on the GPU, and values that hold for a whole instance. Attributes stand at locations 0, 1, ... in order,
/// those of the instance after those of the vertex.
class VertexBuffer {
 public:
  explicit VertexBuffer(std::initializer_list<Attribute> vertex, std::initializer_list<Attribute> instance = {});
  ~VertexBuffer();
  VertexBuffer(const VertexBuffer&) = delete;
  VertexBuffer& operator=(const VertexBuffer&) = delete;

  void SetVertices(std::span<const std::byte> data, bool changesOften = false);
  void SetIndices(std::span<const uint32_t> indices);
  /// Written anew for each frame.
  void SetInstances(std::span<const std::byte> data);

  /// Triangles of the indices.
  void Draw(size_t first, size_t count) const;
  /// One quad an instance, as a strip of four vertices that the shader makes from gl_VertexID.
  void DrawQuads(size_t firstInstance, size_t instances) const;

 private:
  struct Stream {
    uint32_t buffer = 0;
    size_t room = 0;
  };
  void Write(Stream& stream, std::span<const std::byte> data, bool changesOften);
  void Point(size_t firstLocation, const std::vector<Attribute>& attributes, uint32_t divisor, size_t offset) const;

  std::vector<Attribute> _vertex, _instance;
  uint32_t _array = 0;
  Stream _vertices, _instances;
  uint32_t _indices = 0;
  bool _wide = false;  // indices of 4 bytes
};

}  // namespace engine::gpu
