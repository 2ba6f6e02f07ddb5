#pragma once
#include "engine/ui/events/PointerEvent.h"

namespace engine {

class EventSystem;

/// Turns what the player does with fingers, mouse and keys into events for the canvases. Stands on the object of its
/// event system.
class InputModule : public Component {
  FIELDS(InputModule, Component, _horizontalAxis, _verticalAxis, _submitButton, _cancelButton, _inputActionsPerSecond,
         _repeatDelay, _forceModuleActive)
 public:
  /// Presses on one object within this time count together.
  static constexpr float kDoubleClickTime = 0.3f;

  // Called by the frame, in this order.
  virtual void UpdateModule();
  virtual bool ShouldActivateModule() const;
  virtual void ActivateModule();
  virtual void DeactivateModule();
  virtual void Process();
  bool IsActivated() const { return _activated; }

  /// The records of all pointers that are known now.
  PointerEvent* FindPointer(int id);

  void OnDisabled() override;

 protected:
  /// After the press was delivered: another hit to which it moves on; none to leave it where it is.
  virtual std::optional<PointerHit> TakeRedirection() { return {}; }
  /// After each release of a finger or button.
  virtual void OnReleased() {}

  EventSystem& System() const;
  PointerEvent& PointerOf(int id);
  void Press(PointerEvent& pointer, bool isTouch);
  void Release(PointerEvent& pointer, bool isTouch);
  void Move(PointerEvent& pointer);
  void Drag(PointerEvent& pointer);
  void Enter(PointerEvent& pointer, SceneObject* target);

 private:
  void LetGo();
  void ProcessTouches(bool& any);
  void ProcessMouse();
  /// What the keys act on.
  SceneObject* SelectedWithinReach() const;
  bool SendMove();
  bool SendSubmit();
  bool SendUpdateSelected();
  void Aim(PointerEvent& pointer, const glm::vec2& position);

  std::string _horizontalAxis = "Horizontal";
  std::string _verticalAxis = "Vertical";
  std::string _submitButton = "Submit";
  std::string _cancelButton = "Cancel";
  float _inputActionsPerSecond = 10;
  float _repeatDelay = 0.5f;
  bool _forceModuleActive = false;

  std::vector<std::unique_ptr<PointerEvent>> _pointers;
  // A handler that switches the input off was called with one of them: they stay until the next frame.
  std::vector<std::unique_ptr<PointerEvent>> _retired;
  glm::vec2 _mousePosition{0}, _lastMousePosition{0};
  glm::vec2 _lastMove{0};
  int _moveCount = 0;
  double _lastMoveTime = -10;
  bool _activated = false;
};

}  // namespace engine
