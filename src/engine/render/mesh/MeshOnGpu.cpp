/*
 * Packs vertices into bytes and hands them with their corners to a vertex buffer. The constructor
 * uploads both and notes the range of corners of each material. Move() uploads the vertices alone,
 * so its mesh needs the same vertices in the same order, and weights just when the first had them.
 */
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {
namespace {

// Copied byte for byte, so order and sizes must match the attributes in MakeBuffer(): 32 bytes,
// and 8 more with weights.
struct PackedVertex {
  glm::vec3 position;
  uint32_t normal;
  glm::vec2 uv;
  uint32_t color;    // and its tint
  uint32_t surface;  // gloss, glow, opacity, looseness
};
struct PackedWeights {
  std::array<uint8_t, 4> bones, weights;
};

PackedVertex Packed(const Vertex& vertex) {
  const Paint& paint = vertex.paint;
  return {vertex.position, gpu::PackNormal(vertex.normal), vertex.uv,
          gpu::PackColor({paint.color.r, paint.color.g, paint.color.b, paint.tint}),
          gpu::PackColor({paint.gloss, paint.glow, paint.color.a, vertex.looseness})};
}

PackedWeights Packed(const BoneWeights& weights) {
  PackedWeights packed{weights.bones, {}};
  // The last three weights are rounded and the first gets what is left, so that the bytes sum to
  // 255: 0.5, 0.25, 0.25, 0 become 127, 64, 64, 0.
  int rest = 255;
  for (size_t i = 3; i > 0; --i) {
    packed.weights[i] = uint8_t(std::lround(std::clamp(weights.weights[i], 0.f, 1.f) * 255));
    rest -= packed.weights[i];
  }
  // Rounding can overshoot: 0, 0.5, 0.5, 0 give 128 twice and leave -1.
  packed.weights[0] = uint8_t(std::max(rest, 0));
  return packed;
}

gpu::VertexBuffer MakeBuffer(bool isSkinned) {
  using enum gpu::Attribute;
  if (isSkinned) return gpu::VertexBuffer({Float3, Normal, Float2, Bytes, Bytes, Indices, Bytes});
  return gpu::VertexBuffer({Float3, Normal, Float2, Bytes, Bytes});
}

}  // namespace

MeshOnGpu::MeshOnGpu(const MeshData& data) : _buffer(MakeBuffer(!data.weights.empty())) {
  Pack(data);
  _buffer.SetVertices(_packed);
  _packed = std::vector<std::byte>();  // `{}` would keep the memory
  std::vector<uint32_t> corners;
  for (const auto& slot : data.slots) {
    // An empty slot gets a range too, so that ranges and slots share their indices.
    _ranges.push_back({corners.size(), slot.size()});
    corners.insert(corners.end(), slot.begin(), slot.end());
  }
  _buffer.SetIndices(corners);
}

void MeshOnGpu::Move(const MeshData& data) {
  Pack(data);
  _buffer.SetVertices(_packed, true);
}

void MeshOnGpu::Pack(const MeshData& data) {
  const bool isSkinned = !data.weights.empty();
  const size_t stride = sizeof(PackedVertex) + (isSkinned ? sizeof(PackedWeights) : 0);
  _packed.resize(stride * data.vertices.size());
  std::byte* to = _packed.data();
  for (size_t i = 0; i < data.vertices.size(); ++i, to += stride) {
    const PackedVertex vertex = Packed(data.vertices[i]);
    std::memcpy(to, &vertex, sizeof vertex);
    if (!isSkinned) continue;
    const PackedWeights weights = Packed(data.weights[i]);
    std::memcpy(to + sizeof vertex, &weights, sizeof weights);
  }
}

}  // namespace engine
