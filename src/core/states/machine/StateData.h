#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

/// States and the ways between them as assets. See `StatesController`.
namespace game::StateMachine {

class State;
class StateData;

struct StateTransition {
  VALUE(StateTransition, NextState)
  Ref<StateData> NextState;
};
/// The first one whose target may be entered is taken.
struct StateTransitionsData {
  VALUE(StateTransitionsData, Transitions)
  std::vector<StateTransition> Transitions;
};

class StateData : public Asset {
  FIELDS(StateData, Asset, DefaultTransitions, AnytimeExitTransitions, StateName, StateId, IsAnyTimeUpdate)
 public:
  StateTransitionsData DefaultTransitions;      // once the state allows to leave it
  StateTransitionsData AnytimeExitTransitions;  // whatever it says
  std::string StateName;
  std::string StateId;           // unlike any other in the container
  bool IsAnyTimeUpdate = false;  // also while another one is current

  virtual std::unique_ptr<State> CreateState() = 0;
};

/// Where a graph begins: left at once.
class EntryStateData : public StateData {
  FIELDS(EntryStateData, StateData)
 public:
  static constexpr const char* DefaultName = "Entry";
  std::unique_ptr<State> CreateState() override;
};
/// Never current: its transitions are tried in each tick.
class AnyTimeEntryStateData : public StateData {
  FIELDS(AnyTimeEntryStateData, StateData)
 public:
  static constexpr const char* DefaultName = "Any Time";
  std::unique_ptr<State> CreateState() override;
};

/// A whole graph. It begins with its first state.
class StateContainer : public Asset {
  FIELDS(StateContainer, Asset, States, IsDebug)
 public:
  std::vector<Ref<StateData>> States;
  bool IsDebug = false;  // writes each change to the log

  int StateIndex(const StateData& state) const;
};

}  // namespace game::StateMachine
