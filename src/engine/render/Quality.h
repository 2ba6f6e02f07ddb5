#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// Cheap: coarser meshes, spots instead of shadows, no outlines, plain edges; for tests and weak devices. Middle: all
/// of it, but edges are smoothed in the finished picture only, or not at all where the processor draws.
enum class Quality : uint8_t { Cheap, Middle, Full };
ENUM(Quality, Cheap, Middle, Full)

Quality CurrentQuality();
void SetQuality(Quality quality);

}  // namespace engine
