#pragma once
#include "characters/slicing/SliceData.h"
#include "engine/render/Mesh.h"

namespace game {

/// Stands on an object while it is being cut.
class SlicingMarker : public Component {
  FIELDS(SlicingMarker, Component)
};

/// An object, with all below it, that can be cut in two along a plane: single meshes, a body of jointed parts, skinned
/// meshes. It stays as the half behind the plane; a copy beside it becomes the other one.
class CharacterSliceableBase : public Component {
  FIELDS(CharacterSliceableBase, Component, _inside)
 public:
  bool IsSlicing() const { return Owner().Get<SlicingMarker>(); }

 protected:
  void StartSlice(const Plane& plane, const Callback<const SliceResult&>& callback);

  /// None refuses the cut.
  virtual std::unique_ptr<SliceData> PrepareData(const Plane& plane);
  virtual void SliceFinished(const SliceResult&) {}

 private:
  Task<> SliceRoutine(std::unique_ptr<SliceData> data, Callback<const SliceResult&> callback);
  SliceResult MakeHalves(SliceData& data);
  Mesh* Keep(MeshData mesh);

  Paint _inside{Color(0.95f, 0.3f, 0.36f), 0.3f, 0.1f, 0};  // of the faces that a cut lays open

  std::vector<std::shared_ptr<Mesh>> _meshes;  // made by cuts, and shared by the pieces
};

}  // namespace game
