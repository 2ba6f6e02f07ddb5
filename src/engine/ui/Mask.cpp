/*
 * Marks the canvas structure whenever a mask goes on or off.
 */
#include "engine/ui/Mask.h"

#include "engine/ui/Canvas.h"

namespace engine {

REGISTER(Mask)

void Mask::OnEnabled() { Canvas::MarkStructure(Owner()); }
void Mask::OnDisabled() { Canvas::MarkStructure(Owner()); }

}  // namespace engine
