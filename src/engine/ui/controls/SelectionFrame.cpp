#include "engine/ui/controls/SelectionFrame.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

REGISTER(SelectionFrame)

namespace {

/// What the player sees as selected.
const RectTransform* FindSelected() {
  const EventSystem* system = EventSystem::Current();
  const SceneObject* selected = system && system->ShowsSelection() ? system->Selected() : nullptr;
  if (!selected || !selected->IsActive()) return nullptr;
  const Selectable* control = selected->Get<Selectable>();
  return control && control->IsWithinReach() ? RectOf(*selected) : nullptr;
}

}  // namespace

// What is selected may move with the layout, so it is looked at right before drawing.
void SelectionFrame::OnEnabled() { Layout::CanvasesWillRender().Add(this, &SelectionFrame::Follow); }
void SelectionFrame::OnDisabled() { Layout::CanvasesWillRender().Remove(this, &SelectionFrame::Follow); }

void SelectionFrame::Follow() {
  const RectTransform* selected = FindSelected();
  const RectTransform* parent = _frame->ParentRect();
  const Canvas* own = Canvas::Of(_frame->Owner());
  _frame->Owner().SetActive(selected && parent && own);
  if (!selected || !parent || !own) return;
  const Canvas& canvas = *Canvas::Of(selected->Owner());
  glm::vec2 low(std::numeric_limits<float>::max()), high = -low;
  for (const glm::vec3& corner : selected->WorldCorners()) {
    const glm::vec2 place = parent->PointToLocal(own->ScreenToWorld(canvas.WorldToScreen(corner)));
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  _frame->SetSize(high - low + 2 * _margin);
  _frame->SetLocalPosition({glm::mix(low - _margin, high + _margin, _frame->Pivot()), 0});
}

}  // namespace engine
