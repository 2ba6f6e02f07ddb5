/*
 * Carries a pointer's press, movement, drag and release to handlers in the scene, and keeps in the
 * PointerEvent what the next step needs. Press records who took the press, who may get the click
 * and who may be dragged; Drag can take the click away again; Release settles click and drop and
 * clears the record. Enter keeps the chain of hovered objects, deepest first, and the other steps
 * go through it whenever the target changes. Handlers run in the middle of all this and may change
 * the scene or the record, so the order of calls and of assignments matters.
 */
#include "engine/loop/LongFrames.h"
#include "engine/loop/Time.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/events/InputModule.h"

// What a pointer does, told to the objects below it.
namespace engine {

// Setting the same object again must not touch lastPressed. After a drag has taken the press away,
// Release sets null a second time, and the object pressed before is still remembered for counting
// clicks.
void PointerEvent::SetPressed(SceneObject* object) {
  if (object == pressed.Get()) return;
  lastPressed = pressed;
  pressed = object;
}

void InputModule::Press(PointerEvent& pointer, bool isTouch) {
  System().ShowSelection(false);
  SceneObject* target = nullptr;
  SceneObject* pressed = nullptr;
  const double now = Time::Unscaled();
  // Each round presses what is under the pointer now and starts the record afresh; a redirection
  // puts another hit there and goes round again. Who gets the click and the drag is settled from
  // the last target alone.
  while (true) {
    target = pointer.current.object;
    pointer.isClickEligible = true;
    pointer.delta = {0, 0};
    pointer.isDragging = false;
    pointer.usesDragThreshold = true;
    pointer.pressPosition = pointer.position;
    pointer.press = pointer.current;
    // The selection survives a press on the selected object or on something whose select handler
    // it is; a press elsewhere clears it.
    if (FindHandler<ISelectHandler>(target) != System().Selected()) System().Select(nullptr);
    // A finger may come down where it did not hover before, so the enter events are sent here,
    // ahead of the press.
    if (isTouch && pointer.entered.Get() != target) Enter(pointer, target);
    // An old count is dropped before the handler runs; the new press is added after delivery, so
    // OnPointerDown sees the presses before this one.
    if (now - pointer.clickTime > double(kDoubleClickTime)) pointer.clickCount = 0;
    pressed = DeliverUp(target, &IPointerDownHandler::OnPointerDown, pointer);
    const std::optional<PointerHit> other = TakeRedirection();
    if (!other) break;
    pointer.current = *other;
  }
  SceneObject* clicked = FindHandler<IPointerClickHandler>(target);
  // If nothing takes the press, the click handler stands in as the pressed object, so repeated
  // clicks on it can still be counted.
  if (!pressed) pressed = clicked;
  // Presses on one object at 1.0 and 1.2 seconds give a count of 2; another at 1.6 starts again at
  // 1, as 0.4 is over the limit.
  const bool again = pressed == pointer.lastPressed.Get() && now - pointer.clickTime < double(kDoubleClickTime);
  pointer.clickCount = again ? pointer.clickCount + 1 : 1;
  pointer.clickTime = now;
  pointer.SetPressed(pressed);
  pointer.rawPressed = target;
  pointer.clicked = clicked;
  pointer.dragged = FindHandler<IDragHandler>(target);
  Deliver(pointer.dragged.Get(), &IPotentialDragHandler::OnInitializePotentialDrag, pointer);
}

void InputModule::Release(PointerEvent& pointer, bool isTouch) {
  const std::string name = pointer.clicked ? pointer.clicked->Name() : "";  // a copy: the tap may end what it touches
  const LongFrames::Watch watch("a tap", name);
  const Ref<SceneObject> under = pointer.current.object;
  Deliver(pointer.pressed.Get(), &IPointerUpHandler::OnPointerUp, pointer);
  // The click needs the release to be over the same click handler as the press, though not over
  // the same child of it.
  if (pointer.isClickEligible && pointer.clicked && FindHandler<IPointerClickHandler>(under) == pointer.clicked.Get())
    Deliver(pointer.clicked.Get(), &IPointerClickHandler::OnPointerClick, pointer);
  // The drop comes before the end of the drag, while the record still says what is being dragged.
  if (pointer.isDragging && pointer.dragged) DeliverUp(under.Get(), &IDropHandler::OnDrop, pointer);

  pointer.isClickEligible = false;
  pointer.SetPressed(nullptr);
  pointer.rawPressed = nullptr;
  pointer.clicked = nullptr;
  if (pointer.isDragging) Deliver(pointer.dragged.Get(), &IEndDragHandler::OnEndDrag, pointer);
  pointer.isDragging = false;
  pointer.dragged = nullptr;

  if (isTouch) {
    Enter(pointer, nullptr);
  } else if (under.Get() != pointer.entered.Get()) {
    // Leaving everything first makes parents common to both objects get an exit and an enter too,
    // which a direct change would spare them.
    Enter(pointer, nullptr);
    Enter(pointer, under);
  }
  OnReleased();
}

void InputModule::Move(PointerEvent& pointer) {
  SceneObject* target = pointer.current.object;
  // A move is told to the whole hovered chain while the target stays the same; a change of target
  // is told as exit and enter instead. The index is checked against the size each time, as a
  // handler may change the list.
  if (target == pointer.entered.Get() && pointer.delta != glm::vec2(0))
    for (size_t i = 0; i < pointer.hovered.size(); ++i)
      Deliver(pointer.hovered[i].Get(), &IPointerMoveHandler::OnPointerMove, pointer);
  Enter(pointer, target);
}

void InputModule::Drag(PointerEvent& pointer) {
  if (!pointer.dragged || pointer.delta == glm::vec2(0)) return;
  if (!pointer.isDragging) {
    const float threshold = pointer.usesDragThreshold ? System().DragThresholdInPixels() : 0;
    // Measured from the place of the press, not from the last frame: with a threshold of 10
    // pixels, three steps of 4 in one direction start the drag at the third.
    if (glm::distance(pointer.position, pointer.pressPosition) < threshold) return;
    Deliver(pointer.dragged.Get(), &IBeginDragHandler::OnBeginDrag, pointer);
    pointer.isDragging = true;
  }
  // An object that takes both press and drag keeps its press, and so can still be clicked when
  // released over itself.
  if (pointer.pressed.Get() != pointer.dragged.Get()) {
    // What was pressed gives the pointer up: it is a drag now and no click.
    Deliver(pointer.pressed.Get(), &IPointerUpHandler::OnPointerUp, pointer);
    pointer.isClickEligible = false;
    pointer.SetPressed(nullptr);
    pointer.rawPressed = nullptr;
  }
  Deliver(pointer.dragged.Get(), &IDragHandler::OnDrag, pointer);
}

// Whatever stands above both the old and the new object stays entered.
void InputModule::Enter(PointerEvent& pointer, SceneObject* target) {
  // A null target passes on even if nothing is entered, so that what is left in the chain gets its
  // exit.
  if (target == pointer.entered.Get() && target) return;
  const auto isAbove = [&](const Ref<SceneObject>& one) { return target && one && target->IsBelow(*one); };
  while (!pointer.hovered.empty()) {
    if (isAbove(pointer.hovered.front())) break;
    const Ref<SceneObject> left = pointer.hovered.front();
    // Taken out before it is told, so its handler finds the chain without it.
    pointer.hovered.erase(pointer.hovered.begin());
    Deliver(left.Get(), &IPointerExitHandler::OnPointerExit, pointer);
  }
  pointer.entered = target;
  const Ref<SceneObject> common = pointer.hovered.empty() ? nullptr : pointer.hovered.front();
  size_t at = 0;
  for (SceneObject* one = target; one && one != common.Get(); one = one->Parent())
    pointer.hovered.insert(pointer.hovered.begin() + std::ptrdiff_t(at++), one);
  // The new part of the chain is complete before the first enter is delivered. From a label in a
  // button to an icon beside that button, label and button are left, their common panel stays and
  // the icon is entered.
  for (size_t i = 0; i < at && i < pointer.hovered.size(); ++i)
    Deliver(pointer.hovered[i].Get(), &IPointerEnterHandler::OnPointerEnter, pointer);
}

}  // namespace engine
