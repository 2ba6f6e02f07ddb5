#include "ui/layout/KeepOnScreen.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(KeepOnScreen)

void KeepOnScreen::OnFieldsSet() {
  if (!RectOf(Owner())) throw std::invalid_argument("its object has no \"rect\"");
}

void KeepOnScreen::OnCreated() { _place = GetTransform().LocalPosition(); }

void KeepOnScreen::OnLateFrame() {
  auto& rect = static_cast<RectTransform&>(GetTransform());
  rect.SetLocalPosition(_place);
  const Canvas* canvas = Canvas::Of(Owner());
  if (!canvas) return;
  const auto& screen = static_cast<const RectTransform&>(canvas->Root().GetTransform());
  const Rect free = screen.LocalRect(), own = rect.LocalRect();
  const glm::vec3 least = screen.PointToLocal(rect.PointToWorld(glm::vec3(own.Min(), 0)));
  const glm::vec3 most = screen.PointToLocal(rect.PointToWorld(glm::vec3(own.Max(), 0)));
  glm::vec3 shift{0};
  for (int axis = 0; axis < 2; ++axis) {
    const float low = free.Min()[axis] + _margin - least[axis], high = free.Max()[axis] - _margin - most[axis];
    shift[axis] = low > 0 ? low : std::min(high, 0.f);
  }
  if (shift != glm::vec3(0)) rect.SetPosition(rect.Position() + screen.VectorToWorld(shift));
}

}  // namespace game
