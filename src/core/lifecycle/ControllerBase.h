#pragma once
#include "core/Engine.h"

namespace game {

/// Base of small sub-controllers that belong to a main object: a level's camera, a screen's counters, a loading step.
template <class T>
class ControllerBase : public Object {
 public:
  bool IsInitialize() const { return _isInitialize; }
  bool IsFullInitialized() const { return _isFullInitialized; }

  void Initialize(T& main) {
    Main = &main;
    _isInitialize = true;
    InitializeImpl();
    _isFullInitialized = true;
  }
  /// `Main` stays set.
  void Dispose() {
    _isInitialize = false;
    DisposeImpl();
    _isFullInitialized = false;
  }

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}

  Ref<T> Main;

 private:
  bool _isInitialize = false;
  bool _isFullInitialized = false;
};

/// The same for a component.
template <class T>
class BehaviourControllerBase : public Component {
 public:
  void Initialize(T& main) {
    Main = &main;
    InitializeImpl();
  }
  void Dispose() { DisposeImpl(); }

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}

  Ref<T> Main;
};

}  // namespace game
