#pragma once
#include "meta/clickable/ClickableGameElement.h"

namespace game {

/// Holds the objects of the scene that the player presses, until he lets go. Derived classes find them.
template <class TElement>
class ScenePresses : public Component {
 public:
  void Initialize() { _canTrackClick = true; }
  void Dispose() {
    _canTrackClick = false;
    SendUpEvents();
  }
  /// Lets go of everything that is held.
  void SendUpEvents() {
    for (TElement* element : std::exchange(_pressedElements, {}))
      if (element) element->ButtonUp();
  }

  void OnFrame() override {
    if (_canTrackClick && ScenePointer::IsDown()) Press();
    if (_canTrackClick && ScenePointer::IsUp()) SendUpEvents();
  }

 protected:
  virtual void Press() = 0;
  void Hold(TElement& element) {
    // First, since the press may let go of all that is held.
    _pressedElements.emplace_back(&element);
    element.ButtonDown();
  }

 private:
  bool _canTrackClick = false;
  std::vector<Ref<TElement>> _pressedElements;
};

}  // namespace game
