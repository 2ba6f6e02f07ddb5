#pragma once
#include "core/Engine.h"

namespace game {

/// Where a figure stands that is only shown: in the world, or in front of the interface.
enum class VisualPartVisibilityType : int32_t { None = 0, Default = 1, Ui = 2 };
ENUM(VisualPartVisibilityType, None, Default, Ui)

}  // namespace game
