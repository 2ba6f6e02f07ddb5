#pragma once
#include "engine/pch.h"

namespace engine::sources {

/// Both halves of the shader that draws every kind of `Quad`.
extern const std::string_view kQuadVertex;
extern const std::string_view kQuadFragment;

}  // namespace engine::sources
