#pragma once
#include "engine/platform/script/ScriptTargets.h"

namespace engine {

/// Tells played scripts what a player sees and reaches on the canvases.
std::unique_ptr<ScriptTargets> MakeCanvasTargets();

}  // namespace engine
