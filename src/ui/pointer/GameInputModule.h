#pragma once
#include "core/events/Listeners.h"
#include "engine/ui/events/InputModule.h"
#include "ui/pointer/ButtonListener.h"

namespace game {

/// Lets a press pass through to what lies below: whoever hears of it first may name another hit.
class GameInputModule : public InputModule {
  FIELDS(GameInputModule, InputModule)
 public:
  /// To be set while a press is told; the press then moves on to this hit.
  static inline std::optional<PointerHit> OverridePressResult;
  /// A finger or a mouse button has been let go.
  static Event<>& OnMouseRelease();
  static void GameRestart() { OnMouseRelease().Clear(); }

 protected:
  std::optional<PointerHit> TakeRedirection() override { return std::exchange(OverridePressResult, std::nullopt); }
  void OnReleased() override { OnMouseRelease()(); }
};

/// Hears of a press and lets it go on to what lies below, such as a highlight over a button.
class PenetrationButtonListener : public ButtonListener, public IDragHandler {
  FIELDS(PenetrationButtonListener, ButtonListener)
 public:
  Event<PointerEvent&> EventPointerDrag;

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override { EventPointerDrag(event); }
  void OnDisabled() override { SwitchRaycastTarget(true); }

 private:
  void OnMouseRelease();
  void SwitchRaycastTarget(bool isTarget);

  std::vector<PointerHit> _raycastCache;
  std::vector<Ref<Graphic>> _passed;  // let presses through until the finger is lifted
  glm::vec2 _position{0};
  Listeners _heard;
};

}  // namespace game
