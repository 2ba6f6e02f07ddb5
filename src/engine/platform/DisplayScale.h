#pragma once

namespace engine {

/// How much larger than on a usual display an X11 desktop wants programs, in quarters; 1 where that is unknown.
float DisplayScale();

}  // namespace engine
