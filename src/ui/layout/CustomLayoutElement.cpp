#include "ui/layout/CustomLayoutElement.h"

namespace game {

REGISTER(TextLayoutElement)
REGISTER(ImageCustomLayoutElement)

}  // namespace game
