#pragma once
#include "engine/pch.h"

namespace engine::sources {

/// Both halves of the shader that draws a `Quad`, for the shape that is defined.
extern const std::string_view kQuadVertex;
extern const std::string_view kQuadFragment;

}  // namespace engine::sources
