#include "engine/render/Mesh.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Quality.h"
#include "engine/render/gpu/VertexBuffer.h"

namespace engine {

REGISTER(Mesh)

namespace {

shapes::Detail CurrentDetail() {
  return CurrentQuality() == Quality::Full ? shapes::Detail::Full : shapes::Detail::Low;
}

struct PackedVertex {
  glm::vec3 position;
  uint32_t normal;
  glm::vec2 uv;
  uint32_t color;    // and its tint
  uint32_t surface;  // gloss, glow
};
struct PackedWeights {
  std::array<uint8_t, 4> bones, weights;
};

PackedVertex Pack(const Vertex& vertex) {
  const Paint& paint = vertex.paint;
  return {vertex.position, gpu::PackNormal(vertex.normal), vertex.uv,
          gpu::PackColor({paint.color.r, paint.color.g, paint.color.b, paint.tint}),
          gpu::PackColor({paint.gloss, paint.glow, paint.color.a, 0})};
}

PackedWeights Pack(const BoneWeights& weights) {
  PackedWeights packed{weights.bones, {}};
  int rest = 255;
  for (size_t i = 3; i > 0; --i) {
    packed.weights[i] = uint8_t(std::lround(std::clamp(weights.weights[i], 0.f, 1.f) * 255));
    rest -= packed.weights[i];
  }
  packed.weights[0] = uint8_t(std::max(rest, 0));
  return packed;
}

float DistanceToLine(const glm::vec3& point, const Bone& bone) {
  const glm::vec3 along = bone.to - bone.from;
  const float length = glm::dot(along, along);
  const float at = length > 0 ? std::clamp(glm::dot(point - bone.from, along) / length, 0.f, 1.f) : 0;
  return glm::distance(point, bone.from + along * at);
}

std::vector<BoneWeights> WeighBones(const std::vector<Vertex>& vertices, const std::vector<Bone>& bones) {
  std::vector<BoneWeights> result;
  if (bones.empty()) return result;
  for (const Vertex& vertex : vertices) {
    // The four nearest bones; far ones fade quickly, so that joints bend and the rest stays stiff.
    BoneWeights& one = result.emplace_back();
    for (size_t bone = 0; bone < bones.size(); ++bone) {
      const float distance = std::max(DistanceToLine(vertex.position, bones[bone]), 1e-3f);
      const float weight = 1 / (distance * distance * distance * distance);
      const auto least = size_t(std::min_element(one.weights.begin(), one.weights.end()) - one.weights.begin());
      if (weight <= one.weights[least]) continue;
      one.bones[least] = uint8_t(bone);
      one.weights[least] = weight;
    }
    float sum = 0;
    for (const float weight : one.weights) sum += weight;
    for (float& weight : one.weights) weight /= sum;
  }
  return result;
}

}  // namespace

Mesh::Mesh() = default;
Mesh::Mesh(MeshData data) { SetData(std::move(data)); }
Mesh::~Mesh() = default;

MeshData Mesh::Build(shapes::Detail detail) const {
  if (_isBuilding) throw std::runtime_error("the mesh contains itself");
  struct Building {
    bool& flag;
    explicit Building(bool& building) : flag(building) { flag = true; }
    ~Building() { flag = false; }
  } building(_isBuilding);
  MeshData data;
  for (size_t i = 0; i < _parts.size(); ++i) {
    try {
      if (_parts[i]) _parts[i]->AddTo(data, _paints, detail);
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("parts/{}: {}", i, error.what()));
    }
  }
  data.weights = WeighBones(data.vertices, _bones);
  return data;
}

void Mesh::OnLoaded() {
  if (_bones.size() > kMaximumBones) throw std::runtime_error(fmt::format("more than {} bones", kMaximumBones));
  _detail = CurrentDetail();
  _data = Build(_detail);
  _bindPoses.clear();
  for (const Bone& bone : _bones) _bindPoses.push_back(glm::translate(glm::mat4(1), -bone.from));
  Changed();
}

const Mesh& Mesh::SeenAt(float pixelsPerUnit) const {
  constexpr float kNear = 220;
  if (_parts.empty() || pixelsPerUnit < kNear || CurrentQuality() == Quality::Cheap) return *this;
  if (!_near) _near = std::make_unique<Mesh>(Build(shapes::Detail::Near));
  return *_near;
}

void Mesh::SetData(MeshData data) {
  _data = std::move(data);
  _parts.clear();
  _near.reset();
  Changed();
}

void Mesh::SetPositions(std::span<const glm::vec3> positions) {
  if (positions.size() != _data.vertices.size())
    throw std::invalid_argument(
        fmt::format("{} positions for a mesh of {} vertices", positions.size(), _data.vertices.size()));
  for (size_t i = 0; i < positions.size(); ++i) _data.vertices[i].position = positions[i];
  _changesOften = true;
  const bool knewTriangles = _isUploaded || _sameTriangles;
  Changed();
  _sameTriangles = knewTriangles;
}

void Mesh::SetLocalBounds(const Bounds& bounds) {
  _bounds = bounds;
  _hasOwnBounds = true;
}

void Mesh::Changed() {
  _isUploaded = _sameTriangles = false;
  if (!_hasOwnBounds) _bounds = _data.Box();
  _ranges.clear();
  size_t first = 0;
  for (const auto& slot : _data.slots) {
    _ranges.push_back({first, slot.size()});
    first += slot.size();
  }
}

const gpu::VertexBuffer& Mesh::Buffer() const {
  if (!_parts.empty() && _detail != CurrentDetail()) const_cast<Mesh*>(this)->OnLoaded();
  if (_isUploaded) return *_buffer;
  const bool skinned = !_data.weights.empty();
  if (!_buffer || skinned != _isSkinned) {
    using gpu::Attribute;
    _isSkinned = skinned;
    _sameTriangles = false;
    _buffer = skinned
                  ? std::make_unique<gpu::VertexBuffer>(
                        std::initializer_list{Attribute::Float3, Attribute::Normal, Attribute::Float2, Attribute::Bytes,
                                              Attribute::Bytes, Attribute::Indices, Attribute::Bytes})
                  : std::make_unique<gpu::VertexBuffer>(std::initializer_list{
                        Attribute::Float3, Attribute::Normal, Attribute::Float2, Attribute::Bytes, Attribute::Bytes});
  }
  const size_t stride = sizeof(PackedVertex) + (skinned ? sizeof(PackedWeights) : 0);
  _packed.resize(stride * _data.vertices.size());
  std::byte* to = _packed.data();
  for (size_t i = 0; i < _data.vertices.size(); ++i, to += stride) {
    const PackedVertex vertex = Pack(_data.vertices[i]);
    std::memcpy(to, &vertex, sizeof vertex);
    if (!skinned) continue;
    const PackedWeights weights = Pack(_data.weights[i]);
    std::memcpy(to + sizeof vertex, &weights, sizeof weights);
  }
  _buffer->SetVertices(_packed, _changesOften);
  if (!_changesOften) _packed = {};
  if (!_sameTriangles) {
    std::vector<uint32_t> corners;
    for (const auto& slot : _data.slots) corners.insert(corners.end(), slot.begin(), slot.end());
    _buffer->SetIndices(corners);
  }
  _isUploaded = true;
  return *_buffer;
}

}  // namespace engine
