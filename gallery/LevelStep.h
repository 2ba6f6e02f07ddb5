#pragma once
#include <memory>

namespace game {
struct CommonCreateLevelInfo;
}

namespace gallery {

/// The game has to be past its start; a result that is just shown is left.
void BeginLevel(const std::shared_ptr<game::CommonCreateLevelInfo>& info);

}  // namespace gallery
