/*
 * Merges nested groups into one Effect: On climbs to the top of the tree first, then applies Below
 * for each running group on the way back down.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace engine {

REGISTER(CanvasGroup)

void CanvasGroup::SetInteractable(bool interactable) {
  if (std::exchange(_interactable, interactable) != interactable) TellChange();
}

void CanvasGroup::SetIgnoresParentGroups(bool ignore) {
  if (std::exchange(_ignoreParentGroups, ignore) != ignore) TellChange();
}

void CanvasGroup::TellChange() {
  if (!Owner().IsActive()) return;
  // A group switched on or off adds or removes a layer, so the canvas has to collect its list
  // anew.
  Canvas::MarkStructure(Owner());
  Owner().VisitTree([](SceneObject& object) {
    object.Each<IGroupListener>([](IGroupListener& listener) { listener.OnGroupChanged(); });
  });
}

CanvasGroup::Effect CanvasGroup::Below(const Effect& above) const {
  if (_ignoreParentGroups) return {_alpha, _gray, _flash, _interactable, _blocksRaycasts};
  // Fading multiplies, so 0.5 within 0.5 leaves 0.25; gray and flash take the stronger value, and
  // both flags need every group's consent.
  return {above.alpha * _alpha, std::max(above.gray, _gray), std::max(above.flash, _flash),
          above.interactable && _interactable, above.blocksRaycasts && _blocksRaycasts};
}

CanvasGroup::Effect CanvasGroup::On(const SceneObject& object) {
  const Effect above = object.Parent() ? On(*object.Parent()) : Effect();
  const CanvasGroup* group = object.Get<CanvasGroup>();
  return group && group->IsRunning() ? group->Below(above) : above;
}

}  // namespace engine
