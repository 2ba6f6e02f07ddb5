#pragma once
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace engine {

/// Draws a mesh where its object is.
class MeshRenderer : public Renderer {
  FIELDS(MeshRenderer, Renderer, _mesh)
 public:
  Mesh* GetMesh() const { return _mesh; }
  void SetMesh(Mesh* mesh) { _mesh = mesh; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  Ref<Mesh> _mesh;
};

}  // namespace engine
