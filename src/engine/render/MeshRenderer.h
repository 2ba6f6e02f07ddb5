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
  /// How far the loose ends of the mesh are from their places, in the world.
  const glm::vec3& Swing() const { return _swing; }
  void SetSwing(const glm::vec3& swing) { _swing = swing; }

  Bounds WorldBounds() const override;
  void Collect(DrawList& list) override;

 private:
  Ref<Mesh> _mesh;
  glm::vec3 _swing{0};
};

}  // namespace engine
