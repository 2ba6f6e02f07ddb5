#pragma once
#include "core/Engine.h"
#include "engine/ui/layout/Layout.h"

namespace game {

/// Base of the game's own layout components. However many refreshes are forced in a frame, the outermost one of their
/// chain is rebuilt once, before the canvases are drawn.
class CustomResizableRect : public Component {
  FIELDS(CustomResizableRect, Component)
 public:
  void SetDirty(bool shouldForceRebuild);
  /// While inactive, it waits for the next activation.
  void ForceRefresh();

  virtual void MarkForRebuild();
  virtual void ForceRebuild();
  virtual void ExecuteForceRebuild();

  RectTransform& CurrentUiRect() const;
  /// The nearest one above; none at the top.
  CustomResizableRect* GetParentResizable() const;
  CustomResizableRect& GetTopmostResizable();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnRectChanged() override;

 private:
  static void RegisterForceRebuild(CustomResizableRect& rect);
  static void FlushForceRebuilds();

  bool _pendingForceRefresh = false;
};

}  // namespace game
