#include "ui/pointer/DisplayPointerUtils.h"

#include "engine/platform/Screen.h"
#include "engine/ui/events/PointerEvent.h"

namespace game {

bool DisplayPointerUtils::PointerPositionForDrag(const PointerEvent& event, glm::vec2& position) {
  const glm::vec3 found = ScaledPointerPosition(event.position);
  if (event.display != int(found.z)) return false;
  position = glm::vec2(found);
  return true;
}

glm::vec3 DisplayPointerUtils::PointerPositionForRaycast(const PointerEvent& event) {
  return ScaledPointerPosition(event.position);
}

glm::vec3 DisplayPointerUtils::ScaledPointerPosition(const glm::vec2& position) {
  const glm::vec3 own(position, 0);
  // A window may stand on two displays; the game in it is one.
  if (Rect::Between(glm::vec2(0), glm::vec2(Screen::Size())).Contains(position)) return own;
  const std::vector<Rect>& displays = Screen::Displays();
  const glm::vec2 point = Screen::ToWindow(position);
  const auto found = std::ranges::find_if(displays, [&](const Rect& display) { return display.Contains(point); });
  if (found == displays.begin() || found == displays.end()) return own;
  return {point.x - found->x, found->Max().y - point.y, found - displays.begin()};
}

}  // namespace game
