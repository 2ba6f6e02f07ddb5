#pragma once
#include "screens/ScreensManager.h"

namespace game {

/// Keeps at most one popup of its own open.
class CommonPopupController : public Object {
 public:
  ~CommonPopupController() override = default;
  PopupBase* CurrentPopup() const { return _currentPopup; }
  bool IsClosing() const { return _isClosing; }

  /// The one before it goes at once.
  template <class T>
  void ShowPopup(const std::shared_ptr<PopupShowInfo>& info = nullptr) {
    CloseCurrent({}, false);
    _currentPopup = ScreensManager::Instance().ShowPopup<T>(info);
    if (_currentPopup) _currentPopup->OnStartHide.Add(this, &CommonPopupController::Forget);
  }
  /// Calls back when it has gone; at once when there is none.
  void CloseCurrent(const Callback<>& callback, bool isAnimated);

  virtual void Initialize() {}
  virtual void Dispose() { CloseCurrent({}, false); }

 private:
  void Forget() { _currentPopup = nullptr; }

  Ref<PopupBase> _currentPopup;
  bool _isClosing = false;
};

}  // namespace game
