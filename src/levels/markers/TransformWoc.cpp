#include "levels/markers/TransformWoc.h"

namespace game {

REGISTER(WocTransformTarget)
REGISTER(TransformWocConnector)
REGISTER(TransformWocUiController)
REGISTER(TransformWocView)

}  // namespace game
