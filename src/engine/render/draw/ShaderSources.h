#pragma once
#include "engine/pch.h"

/// What the GPU runs. Switches: SKINNED, OUTLINE, SHADOW (shadows fall), DEPTH (only depths are drawn).
namespace engine::sources {

extern const std::string_view kShared;  // the values of `SharedView`, before all others
extern const std::string_view kMeshVertex;
extern const std::string_view kStripVertex;
extern const std::string_view kLit;
extern const std::string_view kPlain;
extern const std::string_view kSkyVertex;
extern const std::string_view kSky;
/// Covers the viewport, for `gpu::FillViewport`.
extern const std::string_view kFlatVertex;

/// All properties that they read: "_Color".
std::vector<std::string_view> Properties();

}  // namespace engine::sources
