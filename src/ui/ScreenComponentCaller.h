#pragma once
#include "ui/IScreenComponent.h"

namespace game {

/// Finds the screen components below a root and takes them through their life, each step once.
class ScreenComponentCaller {
 public:
  VALUE(ScreenComponentCaller, _root, _detectInactive, _shouldClearOnHide)
  enum class State : int32_t {
    None = 0,
    SetupVisual = 2,
    ChildRequest = 5,
    Created = 10,
    Disposed = 20,
    Initialized = 30,
  };

  SceneObject* Root() const { return _root; }
  void SetRoot(SceneObject* root) { _root = root; }
  /// For owners whose assets need not name their own object.
  void SetDefaultRoot(SceneObject& root) {
    if (!_root) _root = &root;
  }
  void SetDetectInactive(bool detectInactive) { _detectInactive = detectInactive; }
  void SetShouldClearOnHide(bool shouldClear) { _shouldClearOnHide = shouldClear; }
  const std::vector<Ref<IScreenComponent>>& ChildComponents() const { return _childComponents; }

  /// Goes on to this state, but never back.
  void CheckState(State state, ICanvasVisual* visual);
  void Show(ICanvasVisual* visual);
  /// The visual may still be seen for a moment, until it leaves the sight.
  void StartHide();
  void LeaveSight();
  void Hide() {
    StartHide();
    LeaveSight();
  }

  // Late ones catch up with the others.
  void AddRoot(SceneObject& root) { AddComponents(RequestComponents(root)); }
  void AddComponents(const std::vector<Ref<IScreenComponent>>& components);
  void AddComponent(IScreenComponent& component) { AddComponents({&component}); }
  void RemoveRoot(SceneObject& root) { RemoveComponents(RequestComponents(root)); }
  void RemoveComponents(const std::vector<Ref<IScreenComponent>>& components);

 private:
  std::vector<Ref<IScreenComponent>> RequestComponents(SceneObject& root) const;
  void TryRequestChildren();
  void TryCreate();
  template <class F>
  void Each(F&& visit) const;

  Ref<SceneObject> _root;
  bool _detectInactive = false;
  bool _shouldClearOnHide = false;

  std::vector<Ref<IScreenComponent>> _childComponents;
  State _state = State::None;
  Ref<ICanvasVisual> _visual;
};

/// Drives the components below an object that comes and goes by itself.
class ScreenComponentCallerBehaviour : public Component {
  FIELDS(ScreenComponentCallerBehaviour, Component, _caller, _isAutomatic)
 public:
  ScreenComponentCaller& Caller() { return _caller; }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  ScreenComponentCaller _caller;
  bool _isAutomatic = true;
};

}  // namespace game
