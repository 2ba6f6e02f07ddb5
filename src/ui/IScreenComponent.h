#pragma once
#include "core/events/Listeners.h"
#include "ui/ICanvasVisual.h"

namespace game {

/// A part of a visual that is set up with it, before anything is shown.
class IScreenComponentCreate {
 public:
  virtual ~IScreenComponentCreate() = default;

  /// The visual that it lives in.
  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  void SetVisualRoot(ICanvasVisual* visual) { _visualRoot = visual; }
  void Create(ICanvasVisual* visual) {
    SetVisualRoot(visual);
    Create();
  }

 protected:
  virtual void Create() {}

 private:
  Ref<ICanvasVisual> _visualRoot;
};

/// A part of a visual that is shown and hidden with it. Components implement this one.
class IScreenComponent : public IScreenComponentCreate {
 public:
  /// Lower ones come first.
  virtual float Order() const { return 0; }
  virtual void Show() {}
  virtual void Hide() { _shown.End(); }
  /// What the visual calls: an override need not think of it.
  void HideAndEndListening() {
    Hide();
    _shown.End();
  }
  /// The visual has gone from the screen: what the player still saw while it left can be taken away.
  virtual void LeaveSight() {}

 protected:
  Listeners _shown;  // heard from a show to the next hide
};

}  // namespace game
