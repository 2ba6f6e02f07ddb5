#pragma once
#include "core/events/Listeners.h"

namespace engine {
class CanvasGroup;
}

namespace game {

/// A block of a screen that comes in its turn: it is unseen until the blocks that it waits for have been shown, then
/// shows itself and lets the next ones follow. Buttons and animations of an asset call `TryShow` and `Hide`.
class ScreenControlElementBase : public Component {
  FIELDS(ScreenControlElementBase, Component, _canvasGroup, _waitElements, _isActive)
 public:
  /// Its listeners go when it is raised.
  Event<ScreenControlElementBase&> OnShown;

  bool IsActive() const { return _isActive; }
  void SetActive(bool isActive) { _isActive = isActive; }
  bool IsShowed() const { return _isShowed; }
  /// Whether it is meant to be seen at all. The others do not wait for one that is not.
  bool CanShow() const { return Owner().IsActiveSelf() && _isActive; }
  /// Whether the next ones may follow.
  virtual bool CanShown() const { return true; }

  virtual void TryShow();
  virtual void Hide();
  void TryFinishShow() { TryFinishStartShow(); }

  void OnCreated() override;

 protected:
  virtual void Show();
  virtual void TryInvokeShowEvent();
  virtual void TryFinishStartShow();
  bool IsWaiting() const { return _waitTargetCount > 0; }
  bool HasWaitElements() const { return !_waitElements.empty(); }

 private:
  void ForceSwitchAvailability(bool isAvailable);
  void OnWaitElementShown(ScreenControlElementBase& element);

  Ref<CanvasGroup> _canvasGroup;  // its own object's when unset
  std::vector<Ref<ScreenControlElementBase>> _waitElements;
  bool _isActive = true;
  bool _isShowed = false;
  int _waitTargetCount = 0;
  Listeners _awaited;
};

}  // namespace game
