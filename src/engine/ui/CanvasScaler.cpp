/*
 * Turns the size of the screen into pixels for each canvas unit.
 */
#include "engine/ui/CanvasScaler.h"

namespace engine {

REGISTER(CanvasScaler)

float CanvasScaler::ScaleFor(const glm::vec2& pixels) const {
  // The lower bound of 1 prevents division by zero. For 2160x2400 on 1080x1920 the ratios are 2
  // and 1.25: Inside takes 1.25, Around 2.
  const glm::vec2 ratio = pixels / glm::max(_referenceResolution, glm::vec2(1));
  switch (_match) {
    case ScreenMatch::Width:
      return ratio.x;
    case ScreenMatch::Height:
      return ratio.y;
    case ScreenMatch::Inside:
      return std::min(ratio.x, ratio.y);
    case ScreenMatch::Around:
      return std::max(ratio.x, ratio.y);
  }
  return 1;
}

}  // namespace engine
