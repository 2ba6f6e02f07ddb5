#pragma once
#include "engine/pch.h"

union SDL_Event;

namespace engine {

/// Hands on what fingers, mouse and keys did. Alt+Enter and F11 switch fullscreen here; the game never sees them.
void FeedFromSystem(const SDL_Event& event);

}  // namespace engine
