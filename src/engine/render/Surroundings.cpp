#include "engine/render/Surroundings.h"

namespace engine {

REGISTER(SceneLook)

Surroundings& Surroundings::Current() {
  static Surroundings& current = *new Surroundings;
  return current;
}

}  // namespace engine
