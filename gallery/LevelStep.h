#pragma once
#include <memory>

namespace game {
struct CommonCreateLevelInfo;
}

namespace gallery {

/// The game has to be past its start; whatever is shown goes.
void BeginLevel(std::shared_ptr<game::CommonCreateLevelInfo> info);

}  // namespace gallery
