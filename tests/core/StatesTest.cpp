/*
 * Checks in which order a change of the game state calls its registered callbacks and its events.
 * All handlers append to one text, so the sequence can be compared as a whole.
 */
#include "core/states/GameStateManager.h"
#include "tests/Fixture.h"

using namespace game;

namespace {

class GameStatesTest : public EngineTest {
 protected:
  struct Steps : Object {
    std::string text;
  } steps;
  // Keeps only the pointer, so the text has to outlive the callback, as literals do.
  Callback<> Note(const char* text) {
    return Callback<>(&steps, [this, text] { steps.text += text; });
  }
  GameStateManager& manager = Add("manager").Add<GameStateManager>();
};

TEST_F(GameStatesTest, AChangeRunsTheFirstEntryOfItsPair) {
  manager.RegisterState(GameState::Menu, {GameState::None, GameState::Shop}, Note("menu "), Note("post "));
  manager.RegisterState(GameState::Menu, GameState::Shop, Note("never "));
  manager.OnPreGameStateChanged.Add(Callback<GameState>(
      &steps, [this](GameState state) { steps.text += fmt::format("{}<{} ", int(state), int(manager.PrevState())); }));
  manager.OnConditionRefresh.Add(Note("refresh "));
  manager.SetState(GameState::Menu);
  manager.SetState(GameState::Menu);
  // Setting the same state twice adds nothing. During the first event PrevState already gives the
  // state that is being left.
  EXPECT_EQ(steps.text, "1<0 menu post refresh ");
  steps.text.clear();
  manager.SetState(GameState::Finish);
  manager.SetState(GameState::Menu);
  // No entry fits these pairs, but the events are raised all the same.
  EXPECT_EQ(steps.text, "6<1 refresh 1<6 refresh ");
}

TEST_F(GameStatesTest, ANestedChangeRunsCompletelyFirst) {
  manager.RegisterState(GameState::Menu, GameState::None,
                        Callback<>(&steps, [this] { manager.SetState(GameState::Game); }));
  manager.OnGameStateChanged.Add(
      Callback<GameState>(&steps, [this](GameState state) { steps.text += std::to_string(int(state)); }));
  manager.SetState(GameState::Menu);
  // The inner change reports 2 first; then the outer one reports the current state, again 2, and
  // not its own 1.
  EXPECT_EQ(steps.text, "22") << "the outer change goes on with the inner state";
}

}  // namespace
