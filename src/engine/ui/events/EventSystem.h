#pragma once
#include "engine/ui/events/PointerEvent.h"

namespace engine {

/// Makes the canvases answer to touches, mouse and keys. One is in charge at a time: the first that was switched on.
/// Without one nothing on a canvas can be hit.
class EventSystem : public Component {
  FIELDS(EventSystem, Component, _firstSelected, _sendsNavigationEvents, _dragThreshold)
 public:
  /// None while all are switched off.
  static EventSystem* Current();

  /// What the keys act on.
  SceneObject* Selected() const { return _selected; }
  void Select(SceneObject* object);
  /// The player uses keys now, and must see what they act on.
  bool ShowsSelection() const { return _showsSelection; }
  void ShowSelection(bool show);
  SceneObject* FirstSelected() const { return _firstSelected; }

  bool SendsNavigationEvents() const { return _sendsNavigationEvents; }
  /// A press becomes a drag after so many pixels, on a screen 1080 wide; others in proportion.
  float DragThresholdInPixels() const;

  /// Everything on the shown canvases that stops the pointer there, the topmost first.
  static void RaycastAll(const glm::vec2& screenPosition, std::vector<PointerHit>& hits);
  static PointerHit Raycast(const glm::vec2& screenPosition);

  /// Lets the one in charge answer to what the player did since the last frame.
  static void RunFrame();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Ref<SceneObject> _firstSelected;
  bool _sendsNavigationEvents = true;
  float _dragThreshold = 24;
  Ref<SceneObject> _selected;
  bool _isSelecting = false;
  bool _showsSelection = false;
};

}  // namespace engine
