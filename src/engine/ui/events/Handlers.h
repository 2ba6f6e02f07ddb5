#pragma once
#include "engine/ui/events/PointerEvent.h"

// What components implement to hear of events. Those that are switched off hear nothing.
namespace engine {

#define ENGINE_HANDLER(Interface, Method, Event) \
  class Interface {                              \
   public:                                       \
    virtual ~Interface() = default;              \
    virtual void Method(Event& event) = 0;       \
  };

ENGINE_HANDLER(IPointerEnterHandler, OnPointerEnter, PointerEvent)
ENGINE_HANDLER(IPointerExitHandler, OnPointerExit, PointerEvent)
ENGINE_HANDLER(IPointerMoveHandler, OnPointerMove, PointerEvent)
ENGINE_HANDLER(IPointerDownHandler, OnPointerDown, PointerEvent)
ENGINE_HANDLER(IPointerUpHandler, OnPointerUp, PointerEvent)
ENGINE_HANDLER(IPointerClickHandler, OnPointerClick, PointerEvent)
/// Before it is known whether the press becomes a drag.
ENGINE_HANDLER(IPotentialDragHandler, OnInitializePotentialDrag, PointerEvent)
ENGINE_HANDLER(IBeginDragHandler, OnBeginDrag, PointerEvent)
ENGINE_HANDLER(IDragHandler, OnDrag, PointerEvent)
ENGINE_HANDLER(IEndDragHandler, OnEndDrag, PointerEvent)
ENGINE_HANDLER(IDropHandler, OnDrop, PointerEvent)
ENGINE_HANDLER(IScrollHandler, OnScroll, PointerEvent)
ENGINE_HANDLER(ISelectHandler, OnSelect, SelectionEvent)
ENGINE_HANDLER(IDeselectHandler, OnDeselect, SelectionEvent)
/// Every frame while selected.
ENGINE_HANDLER(IUpdateSelectedHandler, OnUpdateSelected, SelectionEvent)
ENGINE_HANDLER(IMoveHandler, OnMove, MoveEvent)
ENGINE_HANDLER(ISubmitHandler, OnSubmit, SelectionEvent)
ENGINE_HANDLER(ICancelHandler, OnCancel, SelectionEvent)

#undef ENGINE_HANDLER

/// Whether a running component of the object handles this event.
template <class Handler>
bool Handles(const SceneObject& object) {
  return object.EachRunning<Handler>([](Handler&) {});
}

/// The object, or the nearest one above it, that handles this event; none when there is none.
template <class Handler>
SceneObject* FindHandler(SceneObject* from) {
  while (from && !Handles<Handler>(*from)) from = from->Parent();
  return from;
}

void ReportHandlerError(const SceneObject& object);

/// Tells the running components of one object; false when none handles the event.
template <class Handler, class Event>
bool Deliver(SceneObject* object, void (Handler::*method)(Event&), Event& event) {
  return object && object->EachRunning<Handler>([&](Handler& one) {
    try {
      (one.*method)(event);
    } catch (...) {
      ReportHandlerError(*object);
    }
  });
}

/// Tells the object or the nearest one above it that handles the event, and gives that.
template <class Handler, class Event>
SceneObject* DeliverUp(SceneObject* from, void (Handler::*method)(Event&), Event& event) {
  SceneObject* handler = FindHandler<Handler>(from);
  Deliver(handler, method, event);
  return handler;
}

}  // namespace engine
