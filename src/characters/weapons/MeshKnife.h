#pragma once
#include "core/Engine.h"

namespace game {

/// A blade: what it kills it may cut in two, along the way of its blow.
class MeshKnife : public Component {
  FIELDS(MeshKnife, Component, _edge)
 public:
  /// Along which it cuts, as its own object sees it.
  glm::vec3 Edge() const { return GetTransform().DirectionToWorld(_edge); }

 private:
  glm::vec3 _edge{0, 0, 1};
};

}  // namespace game
