#pragma once
#include "core/Engine.h"
#include "engine/maths/Plane.h"

namespace game {

class CharacterLocalSlicer;
class DamageInfo;

/// A blade: what it kills it may cut in two, along the way of its blow.
class MeshKnife : public Component {
  FIELDS(MeshKnife, Component, _edge)
 public:
  /// Each swing cuts a figure once.
  void BeginNewSlice();

  /// Along which it cuts, in the world.
  glm::vec3 Edge() const { return GetTransform().DirectionToWorld(_edge); }
  /// Holds the way of the blow, and leans towards the edge.
  Plane PlaneOf(const DamageInfo& blow) const;
  void Slice(CharacterLocalSlicer& figure, const DamageInfo& blow) const;

 private:
  glm::vec3 _edge{0, 0, 1};  // as its own object sees it
  int _sliceId = 0;
};

}  // namespace game
