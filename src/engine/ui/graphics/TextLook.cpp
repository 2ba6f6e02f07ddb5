#include "engine/ui/graphics/TextLook.h"

namespace engine {

REGISTER(GradientPreset)

}  // namespace engine
