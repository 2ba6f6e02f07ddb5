#include "engine/Modules.h"

namespace engine {

void modules::Start() {
  Input();
  Physics();
  Tweens();
  Animators();
  Canvases();
  Sound();
}

}  // namespace engine
