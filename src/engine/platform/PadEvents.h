#pragma once

union SDL_Event;

namespace engine {

/// Game pads act as keys: cross and left stick as arrows, the lower button as Enter, the right one as Escape.
void FeedFromPad(const SDL_Event& event);

}  // namespace engine
