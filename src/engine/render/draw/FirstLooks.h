#pragma once
#include "engine/render/DrawItem.h"

namespace engine {

/// Things too small to be seen, one for each way of mixing, shape and kind of texture. The driver prepares itself when
/// something is first drawn so, which would otherwise stop the first fight.
void AddFirstLooks(DrawList& list);

}  // namespace engine
