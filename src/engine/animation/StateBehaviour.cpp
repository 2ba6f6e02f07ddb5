/*
 * Registers StateBehaviour, whose hooks do nothing unless a subclass overrides them.
 */
#include "engine/animation/StateBehaviour.h"

namespace engine {

REGISTER(StateBehaviour)

}  // namespace engine
