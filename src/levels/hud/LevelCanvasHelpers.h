#pragma once
#include "core/Engine.h"

namespace engine {
class Canvas;
}

namespace game {

/// Lets a canvas that stands in the world be touched through the game's camera.
class WorldCanvasController : public Component {
  FIELDS(WorldCanvasController, Component, _canvas)
 public:
  void OnFirstFrame() override;

 private:
  Ref<Canvas> _canvas;
};

/// Tells once when its object is switched off.
class NotifyMeWhenDisabledScript : public Component {
  FIELDS(NotifyMeWhenDisabledScript, Component)
 public:
  Event<NotifyMeWhenDisabledScript&> DisabledEvent;
  void OnDisabled() override { DisabledEvent.RaiseOnce(*this); }
};

}  // namespace game
