/*
 * Walks a small graph of states and records each entry and exit in one string, which the test
 * compares after every step. The state data create their states, the controller takes the first
 * transition whose target can be entered, and a completed state hands over to its successor at
 * once.
 */
#include "core/states/machine/StatesController.h"
#include "tests/core/CoreTest.h"

namespace {

using namespace game;
using namespace game::StateMachine;

// Shared by all states and never reset by them, so a test has to clear it before it starts.
std::string walk;

class TestStateData : public StateMachine::StateData {
  FIELDS(TestStateData, StateData, isOpen)
 public:
  bool isOpen = true;
  std::unique_ptr<State> CreateState() override;
};
class TestState : public State {
 public:
  using State::State;
  // The cast to a reference throws if the state was made from data of another type.
  bool CanEntry() const override { return dynamic_cast<const TestStateData&>(*StateData).isOpen; }

 protected:
  void InitializeImpl() override { walk += "+" + StateData->StateId; }
  void DisposeImpl() override { walk += "-" + StateData->StateId; }
};
// Defined down here because making a TestState needs its complete type.
std::unique_ptr<State> TestStateData::CreateState() { return std::make_unique<TestState>(*this); }
REGISTER(TestStateData)

TEST_F(CoreTest, AGraphOfStatesIsWalked) {
  walk.clear();
  EntryStateData entry;
  TestStateData closed, one, two;
  AnyTimeEntryStateData always;
  entry.StateId = "entry", closed.StateId = "closed", one.StateId = "1", two.StateId = "2", always.StateId = "always";
  closed.isOpen = false;
  entry.DefaultTransitions.Transitions = {{&always}, {&closed}, {&one}};
  one.DefaultTransitions.Transitions = {{&two}};
  StateContainer graph;
  for (StateMachine::StateData* state :
       {static_cast<StateMachine::StateData*>(&entry), static_cast<StateMachine::StateData*>(&always),
        static_cast<StateMachine::StateData*>(&closed), static_cast<StateMachine::StateData*>(&one),
        static_cast<StateMachine::StateData*>(&two)})
    graph.States.emplace_back(state);
  StatesController controller;
  controller.Create(graph);
  controller.Initialize();
  EXPECT_EQ(walk, "+1") << "what cannot be entered is passed by";
  EXPECT_EQ(controller.PrevState(), controller.GetState<EntryState>());
  controller.Tick(1);
  EXPECT_EQ(walk, "+1") << "it is not done yet";
  controller.CurrentState.Value()->CompleteState();
  EXPECT_EQ(walk, "+1-1+2") << "the old one ends first";
  // Both changes are made after Create and still take effect, so the controller reads the data as
  // they are now. State 2 is not completed, yet it is left.
  always.DefaultTransitions.Transitions = {{&closed}};
  closed.isOpen = true;
  controller.Tick(1);
  EXPECT_EQ(walk, "+1-1+2-2+closed") << "from any state";
  controller.Dispose();
  EXPECT_EQ(walk, "+1-1+2-2+closed-closed");
}

}  // namespace
