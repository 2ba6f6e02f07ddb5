#pragma once
#include "core/events/Listeners.h"
#include "core/loop/MainGameBehaviour.h"
#include "ui/pointer/ButtonListeners.h"

namespace game {

/// One step of a drag. Positions are pixels of the screen.
struct NewInputInfo {
  glm::vec2 MousePosition{0};
  glm::vec2 FrameDelta{0};  // where to it goes; a unit vector, as is `Direction`
  glm::vec2 RealDelta{0};   // from a point that follows the finger softly
  glm::vec2 Direction{0};
  glm::vec2 FullOffset{0};  // from where the drag began
  float Magnitude = 0;

  std::string ToString() const;
};

/// Makes one drag at a time of what the game's pointer listeners tell: a beginning, steps and an end.
class CommonInputReader : public Component, public IInitable {
  FIELDS(CommonInputReader, Component, _downEventKey, _upEventKey, _coefficientOfConvergence, _shouldCalculateDragging,
         _useOnlyOneTap, _updateType)
 public:
  Event<const NewInputInfo&> OnDrag;
  Event<> OnPointerUpEvent;
  /// With the place where the drag begins, or began when it goes on.
  Event<const glm::vec2&> OnPointerDownEvent;

  void Initialize() override;
  /// Ends the drag for now. When its finger is still down at the next `Initialize`, it goes on.
  void Dispose();
  /// Ends the drag.
  void OnPointerUp();
  void TryUpdate();

  bool IsDrag() const { return _currentState.IsDrag; }
  bool IsPressed() const { return _currentState.PointerId.has_value(); }
  /// Only while pressed.
  glm::vec2 PointerPosition() const;

 private:
  struct InputReaderState {
    glm::vec2 PrevPointerPosition{0};
    glm::vec2 SourceInputPosition{0};
    glm::vec2 PressPosition{0};  // differs when the finger took over from another one
    bool IsDrag = false;
    std::optional<int> PointerId;
  };

  void OnListenerDown(const std::string& key, ButtonPointerListener& listener);
  void OnListenerUp(const std::string& key, ButtonPointerListener& listener);
  void BeginDrag(const PointerEvent& pointer);

  std::string _downEventKey, _upEventKey;
  float _coefficientOfConvergence = 0.625f;
  bool _shouldCalculateDragging = true;
  bool _useOnlyOneTap = true;
  LoopUpdateType _updateType = LoopUpdateType::Fixed;

  bool _isInitialized = false;
  InputReaderState _currentState, _savedState;
  Listeners _heard;
};

}  // namespace game
