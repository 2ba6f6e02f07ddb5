#pragma once
#include "screens/PopupBase.h"
#include "screens/ScreenBase.h"

namespace gallery {

/// What the game might tell a screen that it opens; none where nothing is needed.
std::shared_ptr<game::ScreenShowInfo> ExampleFor(const game::ScreenBase& screen);
std::shared_ptr<game::PopupShowInfo> ExampleFor(const game::PopupBase& popup);

}  // namespace gallery
