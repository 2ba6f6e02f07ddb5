#include "engine/render/Mesh.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Quality.h"
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {

REGISTER(Mesh)

namespace {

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
  _data = Build(shapes::Detail::Full);
  _bindPoses.clear();
  for (const Bone& bone : _bones) _bindPoses.push_back(glm::translate(glm::mat4(1), -bone.from));
  Changed();
}

const MeshData& Mesh::Data() const {
  if (_data.vertices.empty() && !_parts.empty()) _data = Build(shapes::Detail::Full);
  return _data;
}

const MeshOnGpu& Mesh::SeenAt(float pixelsPerUnit) const {
  constexpr float kNear = 220, kFar = 100, kSmall = 160;
  using enum shapes::Detail;
  const bool isSmall = pixelsPerUnit < kFar && glm::length(_bounds.Size()) * pixelsPerUnit < kSmall;
  // Only a description can be built in other ways.
  const shapes::Detail detail = _parts.empty()                                  ? Full
                                : CurrentQuality() == Quality::Cheap || isSmall ? Low
                                : pixelsPerUnit > kNear                         ? Near
                                                                                : Full;
  auto& onGpu = _onGpu[size_t(detail)];
  if (!onGpu) {
    onGpu = detail == Full ? std::make_unique<MeshOnGpu>(Data()) : std::make_unique<MeshOnGpu>(Build(detail));
    _hasMoved = false;
    if (!_parts.empty()) _data = {};
  }
  if (std::exchange(_hasMoved, false)) onGpu->Move(_data);
  return *onGpu;
}

void Mesh::SetData(MeshData data) {
  _data = std::move(data);
  _parts.clear();
  Changed();
}

void Mesh::SetPositions(std::span<const glm::vec3> positions) {
  if (positions.size() != Data().vertices.size())
    throw std::invalid_argument(
        fmt::format("{} positions for a mesh of {} vertices", positions.size(), _data.vertices.size()));
  for (size_t i = 0; i < positions.size(); ++i) _data.vertices[i].position = positions[i];
  _parts.clear();
  _hasMoved = true;
  if (!_hasOwnBounds) _bounds = _data.Box();
}

void Mesh::SetLocalBounds(const Bounds& bounds) {
  _bounds = bounds;
  _hasOwnBounds = true;
}

void Mesh::Changed() {
  for (auto& one : _onGpu) one.reset();
  _looseEnd = _data.LooseEnd();
  if (!_hasOwnBounds) _bounds = _data.Box();
}

}  // namespace engine
