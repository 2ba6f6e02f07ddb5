#include "ui/progress/ProgressUiElementBase.h"

namespace game {

REGISTER(ProgressUiElementBase)

}  // namespace game
