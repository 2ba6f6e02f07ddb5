#pragma once
#include "core/utils/MathUtils.h"
#include "core/utils/VectorUtills.h"
#include "engine/maths/Bounds.h"

namespace game {

/// A box in the world, as the area of a level that the camera shows.
class BoundsContainer : public Component {
  FIELDS(BoundsContainer, Component, _axis, _bounds, _rootTransform)
 public:
  VectorAxis Axis() const { return _axis; }
  engine::Bounds Bounds() const {
    return MathUtils::LocalToWorldBounds(_bounds, _rootTransform ? *_rootTransform : GetTransform());
  }
  const engine::Bounds& LocalBounds() const { return _bounds; }
  void SetLocalBounds(const engine::Bounds& bounds) { _bounds = bounds; }

 private:
  VectorAxis _axis = VectorAxis::All;
  engine::Bounds _bounds;
  Ref<Transform> _rootTransform;  // its own one when none is named
};

}  // namespace game
