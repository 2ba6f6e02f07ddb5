#include "screens/CanvasVisualUtils.h"

namespace game {

void CanvasVisualUtils::SendAction(const ICanvasVisual&, const std::string&) {}

}  // namespace game
