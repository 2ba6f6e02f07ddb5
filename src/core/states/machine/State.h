#pragma once
#include "core/states/machine/StateData.h"
#include "core/values/ChangeableValue.h"

namespace game::StateMachine {

class StatesController;

/// A state at work. It is made once, and entered and left many times.
class State : public Object {
 public:
  explicit State(StateMachine::StateData& data) : StateData(&data) {}

  const Ref<StateMachine::StateData> StateData;
  /// When it becomes true the next state is looked for.
  ChangeableValue<bool> CanExit;
  StatesController* Controller() const { return _controller; }
  bool IsCurrent() const { return _isCurrent; }

  virtual bool CanEntry() const = 0;

  // By the controller.
  void Create(StatesController& controller);
  void Initialize();
  void UpdateState(float deltaTime) { UpdateStateImpl(deltaTime); }
  void Dispose();
  /// It has done its work.
  void CompleteState();

 protected:
  virtual void UpdateStateImpl(float /*deltaTime*/) {}
  virtual void CreateImpl() {}
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  virtual void CompleteStateImpl() {}

 private:
  Ref<StatesController> _controller;
  bool _isCurrent = false;
};

class EntryState : public State {
 public:
  using State::State;
  bool CanEntry() const override { return true; }

 protected:
  void InitializeImpl() override { CanExit.SetValue(true); }
};

class AnyTimeEntryState : public State {
 public:
  using State::State;
  bool CanEntry() const override { return false; }

 protected:
  void InitializeImpl() override { CompleteState(); }
};

}  // namespace game::StateMachine
