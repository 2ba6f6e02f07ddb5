#pragma once
#include "core/Engine.h"
#include "engine/maths/Insets.h"
#include "engine/ui/events/Handlers.h"

namespace engine {
class Graphic;
class RectTransform;
}  // namespace engine

namespace game {

/// Tells what a finger or the mouse's left button does on a graphic. Who turns away from the game lets go.
class ButtonListener : public Component,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IPointerClickHandler {
  FIELDS(ButtonListener, Component, _graphic)
 public:
  Event<PointerEvent&> EventPointerDown;
  Event<> EventPointerUp;
  Event<> EventPointerClick;

  Graphic* GetGraphics();
  /// As they were at first, for those who scale the graphic and want to keep what can be touched.
  const Insets& StartRaycastPaddings() const { return _startRaycastPaddings; }
  glm::vec2 StartSizeOffset() const { return _startRaycastPaddings.Sum(); }
  RectTransform& UiRect() const;

  void OnPointerDown(PointerEvent& event) override {
    if (event.button == PointerButton::Left) EventPointerDown(event);
  }
  void OnPointerUp(PointerEvent& event) override {
    if (event.button == PointerButton::Left) EventPointerUp();
  }
  void OnPointerClick(PointerEvent& event) override {
    if (event.button == PointerButton::Left) EventPointerClick();
  }
  void OnCreated() override { Init(); }
  void OnFocus(bool focused) override {
    if (!focused) EventPointerUp();
  }

 private:
  void Init();

  Ref<Graphic> _graphic;  // its own object's, when unset
  bool _shouldInit = true;
  Insets _startRaycastPaddings;
};

}  // namespace game
