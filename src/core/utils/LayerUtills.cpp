/*
 * Looks up a layer's index and mask by name, and places objects on ground found by a ray.
 */
#include "core/utils/LayerUtills.h"

#include "engine/physics/Physics.h"

namespace game {

// Name must stay the first member, since the other two are initialized from it.
LayerInfo::LayerInfo(std::string name)
    : Name(std::move(name)), Layer(Layers::Find(Name)), LayerMask(LayerUtills::GetLayerMask(Name)) {}

void LayerUtills::LocateToNearestLayer(Transform& targetTransform, const glm::vec3& pointPosition, LayerMask mask) {
  // Starting 1 higher also finds ground at the point's own height.
  const auto ground = Physics::Ray(pointPosition + glm::vec3(0, 1, 0), {0, -1, 0}, 100, mask);
  if (ground) targetTransform.SetPosition({pointPosition.x, ground->point.y + 0.1f, pointPosition.z});
}

}  // namespace game
