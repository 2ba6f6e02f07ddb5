#pragma once

namespace engine {

/// Whether the X11 desktop makes windows fullscreen on request. Simple window managers don't, nor does a display
/// without one.
bool DesktopKnowsFullscreen();

}  // namespace engine
