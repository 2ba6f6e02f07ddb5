#include "characters/weapons/MeshKnife.h"

#include "characters/slicing/CharacterLocalSlicer.h"
#include "levels/damage/DamageInfo.h"

namespace game {

REGISTER(MeshKnife)

void MeshKnife::BeginNewSlice() {
  static int last = 0;
  _sliceId = ++last;
}

Plane MeshKnife::PlaneOf(const DamageInfo& blow) const {
  // Seen nearly from its side, a cut can be read: the halves part, and a little of their faces shows.
  constexpr glm::vec3 kDepth{0, 0, 1};
  constexpr float kOwn = 0.35f;
  const glm::vec3 normal = glm::cross(blow.Velocity(), kDepth + kOwn * Edge());
  return Plane::Through(blow.DamagePoint, glm::length(normal) > 1e-3f ? normal : glm::vec3(0, 1, 0));
}

void MeshKnife::Slice(CharacterLocalSlicer& figure, const DamageInfo& blow) const {
  figure.Slice(PlaneOf(blow), _sliceId);
}

}  // namespace game
