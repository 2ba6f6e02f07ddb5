#pragma once
#include "core/Engine.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

/// Lets the loose ends of its object's mesh lag behind, hang and stir in the air: beards, scarves, veils, plumes.
class Dangling : public Component {
  FIELDS(Dangling, Component)
 public:
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  Ref<MeshRenderer> _renderer;
  Ref<Mesh> _mesh;
  glm::vec3 _end{0}, _speed{0};  // in the world
};

}  // namespace game
