#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// Cheap: coarser meshes, spots instead of shadows, no outlines, plain edges; for tests and weak devices.
enum class Quality : uint8_t { Cheap, Full };
ENUM(Quality, Cheap, Full)

Quality CurrentQuality();
void SetQuality(Quality quality);

}  // namespace engine
