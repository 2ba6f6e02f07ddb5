#pragma once
#include "core/events/Listeners.h"
#include "core/states/machine/State.h"
#include "core/values/ChangeableValueObject.h"

namespace game::StateMachine {

/// Walks through a graph of states that stands in assets:
///
///   _controller.Create(*_graph);
///   _controller.Initialize();
///   ...
///   _controller.Tick(Time::Delta());
class StatesController : public Object {
 public:
  Event<State&> OnStateCreateEvent;
  Event<State&> OnStateChanged;
  Event<> OnStateChangedVoid;
  ChangeableValueObject<State> CurrentState;
  int DebugIndex = 0;  // in the log

  void Create(StateContainer& container);
  void Initialize();
  void Tick(float deltaTime);
  void Dispose();

  void SetState(State* state);
  void SetStateFromId(const std::string& id) { SetState(GetStateById(id)); }
  void SetStateFromData(const StateData& data) { SetState(GetStateByData(data)); }
  template <class T>
  void SetState() {
    SetState(GetState<T>());
  }
  State* GetStateById(const std::string& id) const;
  State* GetStateByData(const StateData& data) const { return GetStateById(data.StateId); }
  template <class T>
  T* GetState() const {
    for (const auto& state : _states)
      if (T* wanted = dynamic_cast<T*>(state.get())) return wanted;
    return nullptr;
  }
  /// Leaves the current state, if it allows that and another one may be entered.
  bool TryChangeState();

  const std::vector<std::unique_ptr<State>>& AllStates() const { return _states; }
  StateContainer& Container() const { return *_container; }
  State* PrevState() const { return _prevState; }

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}

 private:
  void StateRemoved(State* state);
  void StateChanged(State* state);
  void OnCanExitChanged(bool) { TryChangeState(); }
  bool TryEnter(const StateTransitionsData& transitions);

  Ref<StateContainer> _container;
  std::vector<std::unique_ptr<State>> _states;  // in the container's order
  std::vector<Ref<State>> _anytimeUpdateStates;
  Ref<AnyTimeEntryState> _anyTimeEntryState;
  Ref<State> _prevState;
  Listeners _heard;
  Listeners _entered;  // heard of the current state
};

}  // namespace game::StateMachine
