#pragma once
#include "engine/render/DrawItem.h"

namespace engine {

/// Soft dark spots on the ground below whatever stands or hangs near it, so that things look heavy. They need no
/// shadow map: the ground is the highest box below.
void AddContactSpots(DrawList& list, float strength);

}  // namespace engine
