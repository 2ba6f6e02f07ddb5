#include "ui/layout/KeepOnScreen.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(KeepOnScreen)

void KeepOnScreen::OnFieldsSet() { OwnRect(*this); }

void KeepOnScreen::OnCreated() { _place = GetTransform().LocalPosition(); }

glm::vec3 KeepOnScreen::WayBack(const RectTransform& screen) const {
  const RectTransform& rect = OwnRect(*this);
  const Rect free = screen.LocalRect(), own = rect.LocalRect();
  const glm::vec3 least = screen.PointToLocal(rect.PointToWorld(glm::vec3(own.Min(), 0)));
  const glm::vec3 most = screen.PointToLocal(rect.PointToWorld(glm::vec3(own.Max(), 0)));
  glm::vec3 way{0};
  for (int axis = 0; axis < 2; ++axis) {
    const float low = free.Min()[axis] + _margin - least[axis], high = free.Max()[axis] - _margin - most[axis];
    way[axis] = low > 0 ? low : std::min(high, 0.f);
  }
  return way;
}

void KeepOnScreen::OnLateFrame() {
  RectTransform& rect = OwnRect(*this);
  rect.SetLocalPosition(_place);
  const Canvas* canvas = Canvas::Of(Owner());
  if (!canvas) return;
  const auto& screen = static_cast<const RectTransform&>(canvas->Root().GetTransform());
  glm::vec3 way = WayBack(screen);
  // Moved aside it would cover what it stands beside; where lists are mirrored that is at the other edge.
  if (way.x != 0 && _place.x != 0) {
    rect.SetLocalPosition(_place * glm::vec3(-1, 1, 1));
    const glm::vec3 other = WayBack(screen);
    if (other.x == 0)
      way = other;
    else
      rect.SetLocalPosition(_place);
  }
  if (way != glm::vec3(0)) rect.SetPosition(rect.Position() + screen.VectorToWorld(way));
}

}  // namespace game
