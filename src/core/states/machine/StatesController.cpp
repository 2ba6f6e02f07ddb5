/*
 * Builds one state object for each asset in a container and moves between them. A change of the
 * current value drives the work: the old state is disposed, the new one initialised, and its exits
 * are tried at once, so one call can pass through several states. Create must come before
 * Initialize, and Initialize before Tick, since the listeners it sets up do the disposing and
 * initialising.
 */
#include "core/states/machine/StatesController.h"

namespace game::StateMachine {

REGISTER(StateData)
REGISTER(EntryStateData)
REGISTER(AnyTimeEntryStateData)
REGISTER(StateContainer)

std::unique_ptr<State> EntryStateData::CreateState() { return std::make_unique<EntryState>(*this); }
std::unique_ptr<State> AnyTimeEntryStateData::CreateState() { return std::make_unique<AnyTimeEntryState>(*this); }

int StateContainer::StateIndex(const StateData& state) const {
  const auto found = std::find(States.begin(), States.end(), &state);
  return found == States.end() ? -1 : int(found - States.begin());
}

void State::Create(StatesController& controller) {
  _controller = &controller;
  CreateImpl();
}
void State::Initialize() {
  _isCurrent = true;
  // Cleared before InitializeImpl, since the state may have been completed on an earlier visit,
  // and InitializeImpl may set it to true again, as that of EntryState does.
  CanExit.SetValue(false);
  InitializeImpl();
}
void State::Dispose() {
  DisposeImpl();
  _isCurrent = false;
}
void State::CompleteState() {
  // Comes first: setting CanExit may lead the controller straight to another state, which disposes
  // this one.
  CompleteStateImpl();
  CanExit.SetValue(true);
}

namespace {
std::string NameOf(const State* state) { return state ? TypeName(*state) : ""; }
}  // namespace

void StatesController::Create(StateContainer& container) {
  _container = &container;
  for (const auto& data : container.States) {
    // Transitions find their target by id, so ids must differ; two empty ones clash as well.
    if (GetStateById(data->StateId)) throw std::runtime_error(fmt::format("two states are \"{}\"", data->StateId));
    State& state = *_states.emplace_back(data->CreateState());
    OnStateCreateEvent(state);
    if (data->IsAnyTimeUpdate) _anytimeUpdateStates.emplace_back(&state);
  }
  if (!_anyTimeEntryState) _anyTimeEntryState = GetState<AnyTimeEntryState>();
  // A loop of its own, so that CreateImpl can already find every other state through the
  // controller.
  for (const auto& state : _states) state->Create(*this);
}

State* StatesController::GetStateById(const std::string& id) const {
  for (const auto& state : _states)
    if (state->StateData->StateId == id) return state.get();
  return nullptr;
}

void StatesController::Initialize() {
  _heard.Hear(CurrentState.OnOldValueRemovedEvent, this, &StatesController::StateRemoved);
  _heard.Hear(CurrentState.OnValueChangedEvent, this, &StatesController::StateChanged);
  InitializeImpl();
  if (State* state = CurrentState.Value())
    StateChanged(state);
  else if (!_states.empty())
    SetState(_states.front().get());
}

void StatesController::SetState(State* state) {
  if (_container->IsDebug) log::Info("Change =={}== {} => {}", DebugIndex, NameOf(CurrentState.Value()), NameOf(state));
  CurrentState.SetValue(state);
}

void StatesController::StateRemoved(State* state) {
  if (state) {
    // Ended before Dispose, so that a change of CanExit during it starts no transition.
    _entered.End();
    if (_container->IsDebug) log::Info("Dispose =={}== {}", DebugIndex, NameOf(state));
    state->Dispose();
  }
  _prevState = state;
}

void StatesController::StateChanged(State* state) {
  if (!state) return;
  OnStateChanged(*state);
  OnStateChangedVoid();
  if (_container->IsDebug) log::Info("Initialize =={}== {}", DebugIndex, NameOf(state));
  state->Initialize();
  _entered.Hear(state->CanExit.OnValueChangedEvent, this, &StatesController::OnCanExitChanged);
  // InitializeImpl may have set CanExit before the listener was there, as EntryState's does, so
  // the exits are tried here too.
  TryChangeState();
}

bool StatesController::TryChangeState() {
  const State* state = CurrentState.Value();
  if (!state) return false;
  if (state->CanExit.Value() && TryEnter(state->StateData->DefaultTransitions)) return true;
  return TryEnter(state->StateData->AnytimeExitTransitions);
}

bool StatesController::TryEnter(const StateTransitionsData& transitions) {
  for (const StateTransition& transition : transitions.Transitions) {
    State* next = transition.NextState ? GetStateByData(*transition.NextState) : nullptr;
    if (!next || !next->CanEntry()) continue;
    SetState(next);
    return true;
  }
  return false;
}

void StatesController::Tick(float deltaTime) {
  if (State* state = CurrentState.Value()) state->UpdateState(deltaTime);
  for (const auto& state : _anytimeUpdateStates)
    if (state != CurrentState.Value()) state->UpdateState(deltaTime);
  if (_anyTimeEntryState) {
    TryEnter(_anyTimeEntryState->StateData->DefaultTransitions);
    TryEnter(_anyTimeEntryState->StateData->AnytimeExitTransitions);
  }
  // Read again, because the any-time transitions may have changed it. TryChangeState reads it once
  // more for the same reason.
  if (const State* state = CurrentState.Value()) {
    TryEnter(state->StateData->AnytimeExitTransitions);
    TryChangeState();
  }
}

void StatesController::Dispose() {
  // The listeners go first and StateRemoved is called by hand, so SetState(nullptr) below does not
  // dispose the state a second time.
  _heard.End();
  StateRemoved(CurrentState.Value());
  DisposeImpl();
  SetState(nullptr);
}

}  // namespace game::StateMachine
