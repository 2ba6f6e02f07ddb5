#pragma once
#include "engine/platform/script/ScriptTargets.h"

namespace engine {

/// An object of the world with all that is drawn below it, as the topmost camera sees it. None when nothing of it is
/// drawn.
std::optional<ScriptTargets::Sight> LookThroughCameras(const SceneObject& object);

}  // namespace engine
