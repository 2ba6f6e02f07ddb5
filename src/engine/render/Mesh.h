#pragma once
#include "engine/assets/Asset.h"
#include "engine/render/mesh/MeshParts.h"

namespace engine {

class MeshOnGpu;

/// A bone of a skinned mesh in the pose in which the mesh was modelled.
struct Bone {
  VALUE(Bone, name, from, to)
  std::string name;
  glm::vec3 from{0}, to{0};  // the joint, and the end of what it moves
};

/// Triangles to be drawn: written as text from parts, or made by code. Bones make it a skinned mesh; what lies nearer
/// to a bone follows it more.
class Mesh : public Asset {
  FIELDS(Mesh, Asset, _paints, _parts, _bones)
 public:
  static constexpr size_t kMaximumBones = 64;

  Mesh();
  explicit Mesh(MeshData data);
  ~Mesh() override;

  void OnLoaded() override;

  /// Of what its text describes, only the GPU keeps triangles once they are seen; here they are made again when needed.
  const MeshData& Data() const;
  void SetData(MeshData data);
  /// New places for the vertices, for meshes that change often. Their count stays.
  void SetPositions(std::span<const glm::vec3> positions);

  /// Grows and shrinks with the vertices until it is set.
  const Bounds& LocalBounds() const { return _bounds; }
  void SetLocalBounds(const Bounds& bounds);

  /// See `MeshData`.
  const std::optional<glm::vec3>& LooseEnd() const { return _looseEnd; }

  /// From the space of the mesh into that of each bone, in the pose in which it was modelled.
  const std::vector<glm::mat4>& BindPoses() const { return _bindPoses; }
  void SetBindPoses(std::vector<glm::mat4> poses) { _bindPoses = std::move(poses); }
  const std::vector<Bone>& Bones() const { return _bones; }

  /// What the text describes, with the weights of its bones.
  MeshData Build(shapes::Detail detail) const;
  /// What a camera draws to which a unit is so many pixels.
  const MeshOnGpu& SeenAt(float pixelsPerUnit) const;

 private:
  void Changed();

  Paints _paints;
  std::vector<std::unique_ptr<MeshPart>> _parts;
  std::vector<Bone> _bones;

  mutable MeshData _data;
  Bounds _bounds;
  bool _hasOwnBounds = false;
  std::optional<glm::vec3> _looseEnd;
  std::vector<glm::mat4> _bindPoses;
  mutable std::array<std::unique_ptr<MeshOnGpu>, 3> _onGpu;  // by detail, each once it was seen so
  mutable bool _hasMoved = false;                            // since the upload
  mutable bool _isBuilding = false;
};

}  // namespace engine
