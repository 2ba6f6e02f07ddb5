#pragma once
#include "engine/render/DrawItem.h"

namespace engine {

/// Things too small to be seen, one for each way of drawing that a game's first picture may do without. The driver
/// prepares itself when something is first drawn so, which would otherwise stop the first fight.
void AddFirstLooks(DrawList& list);

}  // namespace engine
